// The present box, the missions and the bonuses that fill it.
#include "api/ItemRecords.h"
#include "api/SyncRecords.h"
#include "data/GameDay.h"
#include "data/runtime/MissionData.h"
#include "master/text/LoginBonus.h"
#include "master/text/Mission.h"
#include "master/text/SlotLoginBonus.h"
#include "server/Missions.h"
#include "server/Offer.h"
#include "server/Rewards.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"
#include "utility/Random.h"

namespace server {

namespace {

using data::rt::IsOver;

bool HasGoods(UserMail const& mail) { return Exists({mail.itemType, mail.itemId, mail.amount}); }

/// Those that nobody took in time are gone, and those whose goods are not part of the game now stay unseen.
MAIL_INFO_RES Mails(PlayerView const& player)
{
    auto mails = player.data.userMailData.data;
    std::erase_if(mails, [](auto const& mail) { return !HasGoods(*mail) || (!mail->readFlag && IsOver(*mail)); });
    return {std::move(mails)};
}

AddItemResult Receive(PlayerData& player, UserMail& mail)
{
    if (mail.readFlag || IsOver(mail) || !HasGoods(mail))
        return {mail.id, AddItemResult::FailExpired};
    auto const received = Unpack(player, mail);
    if (!received)
        return {mail.id, AddItemResult::Restrictions, {{mail.itemType, mail.itemId, mail.amount}}};

    mail.readFlag = true;
    mail.readDate = ServerDate(ServerClock::NetworkDate());
    bool const isSame = received->itemType == mail.itemType && received->itemId == mail.itemId;
    return {mail.id, isSame ? AddItemResult::Success : AddItemResult::SuccessConvert, {*received}};
}

MAIL_READ_RES ReadMails(Player& player, MAIL_READ_REQ const& request)
{
    MAIL_READ_RES reply;
    for (auto id : request.mailId)
        reply.readMailResult.push_back(Receive(player.data, Owned(player.data.userMailData, id)));
    return reply;
}

/// Those that have been read or are over.
MAIL_INFO_RES DropMails(Player& player)
{
    std::erase_if(player.data.userMailData.data, [](auto const& mail) { return mail->readFlag; });
    DropPastMails(player.data);
    return Mails({player.game, player.id, player.data});
}

MISSION_INFO_RES Missions(Player& player)
{
    PrepareMissions(player.data);
    return {player.data.mission.data};
}

bool IsAchieved(UserMission const& mission, Master::MissionRecord const& master)
{
    return !mission.isReceived && mission.achievementValue >= master.targetValue;
}

void GiveRewards(PlayerData& player, UserMission& mission, Master::MissionRecord const& master, std::vector<Goods>& rewards)
{
    mission.isReceived = true;
    mission.receivedDate = ServerDate(ServerClock::NetworkDate());
    for (auto const* reward : master.rewards())
        rewards.push_back(GiveOrSend(player, GoodsOf(*reward), MailSender::Mission).goods);
}

MISSION_RECEIVE_RES ReceiveMission(Player& player, MISSION_RECEIVE_REQ const& request)
{
    auto& mission = Owned(player.data.mission, request.userMissionId);
    auto const& master = Known<Master::MissionMaster>(mission.missionId);
    if (!IsAchieved(mission, master))
        throw Refusal(Code::Malformed, "this mission has no reward now");
    MISSION_RECEIVE_RES reply;
    GiveRewards(player.data, mission, master, reply.reward);
    PrepareMissions(player.data);  // it may open others
    return reply;
}

/// Adds up what can be counted.
std::vector<Goods> Sum(std::vector<Goods> const& rewards)
{
    std::vector<Goods> sum;
    for (auto const& reward : rewards)
    {
        auto same = std::ranges::find_if(sum, [&](Goods const& each) {
            return each.itemType == reward.itemType && each.itemId == reward.itemId && reward.itemType > ItemContainerType::Weapon;
        });
        if (same != sum.end())
            same->amount += reward.amount;
        else
            sum.push_back(reward);
    }
    return sum;
}

MISSION_RECEIVE_ALL_RES ReceiveAllMissions(Player& player, MISSION_RECEIVE_ALL_REQ const& request)
{
    MISSION_RECEIVE_ALL_RES reply;
    for (auto const& mission : player.data.mission.data)
    {
        auto const* master = Master::MissionMaster::GetByMissionId(mission->missionId);
        if (!master || (request.eventId != 0 && master->eventId != request.eventId) || !IsAchieved(*mission, *master))
            continue;
        if (int(reply.userMissionId.size()) >= player.game.constants.missionReceiveAllLimit)
            break;
        reply.userMissionId.push_back(mission->id);
        GiveRewards(player.data, *mission, *master, reply.reward);
    }
    reply.reward = Sum(reply.reward);
    PrepareMissions(player.data);
    return reply;
}

/// The player has been told, or has done what only his device knows.
MISSION_INFO_RES UpdateMissions(Player& player, MISSION_UPDATE_REQ const& request)
{
    // One of yesterday has gone with its day.
    for (auto const& update : request.missionUpdateParam)
        if (auto const mission = player.data.mission.getById(update.userMissionId))
        {
            mission->isNotified = update.isNotified;
            Believe(*mission, update.achievementValue);
        }
    return {player.data.mission.data};
}

/// The next day's reward of a bonus. One that is counted by the month begins anew with each.
Master::LoginBonusRewardRecord const* NextReward(PlayerData& player, Master::LoginBonusRecord const& bonus)
{
    auto& received = player.loginBonusRewards;
    auto const days = std::ranges::count(received.data, bonus.id, [](auto const& reward) { return reward->loginBonusId; });
    auto const rewards = Master::LoginBonusRewardMaster::GetByLoginBonusId(bonus.id);
    return size_t(days) < rewards.size() ? rewards[days] : nullptr;
}

std::shared_ptr<UserSlotLoginBonusResult> DrawSlot(PlayerData& player, Master::SlotLoginBonusRecord const& slot)
{
    auto const* drawn = WeightSample(Master::SlotLoginBonusResultMaster::GetBySlotNo(slot.slotNo), &Master::SlotLoginBonusResultRecord::weight);
    if (!drawn)
        return nullptr;

    auto result = std::make_shared<UserSlotLoginBonusResult>(slot.id, player.userStatusData.loginTotalDays, drawn->slotReelId1,
                                                             drawn->slotReelId2, drawn->slotReelId3, drawn->id == slot.jackpotResultId);
    for (int reel : {result->slotReelId1, result->slotReelId2, result->slotReelId3})
        if (auto const* symbol = Master::SlotReelMaster::GetById(reel); symbol && symbol->objectValue > 0)
            Send(player, {symbol->objectType, symbol->objectId, symbol->objectValue}, {slot.slotTitle, "止まった絵柄の品です。"});
    if (result->isJackpot)
        Send(player, {slot.jackpotObjectType, slot.jackpotObjectId, slot.jackpotObjectValue}, {slot.slotTitle, "大当たり！おめでとうございます。"});
    return result;
}

/// What greets new players begins with the day on which each of them joined.
std::pair<DateTime, DateTime> PeriodOf(PlayerData const& player, Master::LoginBonusRecord const& bonus)
{
    if (bonus.loginBonusType != LoginBonusType::Account_Creation)
        return {bonus.StartDate(), bonus.EndDate()};
    return {player.joined, player.joined + std::chrono::days(bonus.existDayNum)};
}

/// Once a game day, and once more for a bonus that begins in the middle of it. The rewards come by mail.
LOGINBONUS_RES GiveLoginBonus(Player& player)
{
    auto& data = player.data;
    auto const now = ServerClock::NetworkDate();
    bool const isFirstToday = IsNewGameDay(data.lastLoginBonus, now);
    if (isFirstToday)
        data.lastLoginBonus = now;

    LOGINBONUS_RES reply;
    for (int id : OnOffer<Master::LoginBonusMaster>())
    {
        auto const& bonus = *Master::LoginBonusMaster::GetById(id);
        auto const [start, end] = PeriodOf(data, bonus);
        if (now < start || end <= now)
            continue;
        reply.loginBonuses.push_back(std::make_shared<UserLoginBonus>(id, ServerDate(start), ServerDate(end)));
        bool const isNew = !data.loginBonusRewards.First(&UserLoginBonusReward::loginBonusId, id);
        auto const* reward = isFirstToday || isNew ? NextReward(data, bonus) : nullptr;
        if (!reward)
            continue;
        auto record = std::make_shared<UserLoginBonusReward>(reward->id, id, reward->day, reward->itemType, reward->itemId, reward->amount);
        data.loginBonusRewards.apend(record);
        reply.loginBonusResults.push_back(record);
        Send(data, GoodsOf(*reward), {bonus.title, fmt::format("{}日目の品です。", reward->day)});
    }
    if (isFirstToday)
        for (int id : OnOffer<Master::SlotLoginBonusMaster>())
            if (auto result = DrawSlot(data, *Master::SlotLoginBonusMaster::GetById(id)))
                reply.slotLoginBonusResults.push_back(result);
    reply.loginBonusRewards = data.loginBonusRewards.data;
    return reply;
}

}

Operations PresentOperations()
{
    static constexpr Operation operations[] = {
        On<GiveLoginBonus>("bonus/login"),
        On<Mails>("mail/info"),
        On<ReadMails>("mail/read"),
        On<DropMails>("mail/delete"),
        On<Missions>("mission/info"),
        On<ReceiveMission>("mission/receive"),
        On<ReceiveAllMissions>("mission/receiveAll"),
        On<UpdateMissions>("mission/update"),
    };
    return operations;
}

}
