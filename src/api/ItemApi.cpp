#include "api/ItemApi.h"

#include "api/SyncRecords.h"
#include "data/GameDay.h"
#include "data/local/UserLoginbonusData.h"
#include "data/runtime/RuntimeData.h"
#include "data/tracking/EngagementManager.h"
#include "framework/store/LocalDataModel.h"
#include "master/text/LoginBonus.h"
#include "master/text/Mission.h"
#include "master/text/SlotLoginBonus.h"

namespace ziz {

namespace {

bool IsNewDaySince(int64_t time)
{
    return IsNewGameDay(time ? DateTime::FromUnix(std::chrono::seconds(time)) : DateTime(), ServerClock::NetworkDate());
}

template <class Bonuses>
void AddRunning(std::vector<int>& known, DateTime date)
{
    for (auto const* bonus : Bonuses::Where([date](auto const& row) { return row.StartDate() <= date && date <= row.EndDate(); }))
        if (std::ranges::count(known, bonus->id) == 0)
            known.push_back(bonus->id);
}

/// The device remembers for when it has asked, whatever came of it. The answer may come on the next day, which has its own bonus.
void Remember(DateTime date)
{
    auto asked = LocalDataModel::Get<LocalData::UserLoginbonusData>();
    asked->lastLoginbonusDate = asked->lastLoginbonusSlotDate = Utility::toUnixTime(date);
    AddRunning<Master::LoginBonusMaster>(asked->lastLoginBonusIds, date);
    AddRunning<Master::SlotLoginBonusMaster>(asked->lastLoginBonusSlotIds, date);
    asked->Save();
}

Result NoSuchMission(int missionId)
{
    Assert(false, "ミッションID【{}】が存在しません:", missionId);
    return Result::Refused(ResultCode::Fatal);
}

}

Task<Result> ItemApi::ItemUpdate(std::vector<ITEM_UPDATE> items)
{
    for (auto const& seen : items)
        if (auto const item = UserData::Instance()->userItemData.getById(seen.id))
            item->isNew = seen.isNew;
    ITEM_UPDATE_REQ request{std::move(items)};
    auto reply = co_await Send<ChangedRecords>("item/update", request, BringsChanges);
    co_return reply.result;
}

Task<Reply<ITEM_RANDOMPRESENTOX_RES>> ItemApi::ItemRandomPresentBox(int itemId, int amount)
{
    return Send<ITEM_RANDOMPRESENTOX_RES>("item/random/draw", ITEM_RANDOMPRESENTOX_REQ{itemId, amount}, BringsChanges);
}

Task<Reply<ITEM_EXCHANGEFRAGMENT_RES>> ItemApi::ItemExchangeFragment(int targetFragmentId, std::vector<UsedFragment> fragments)
{
    ITEM_EXCHANGEFRAGMENT_REQ request{targetFragmentId, std::move(fragments)};
    return Send<ITEM_EXCHANGEFRAGMENT_RES>("item/characterLimitBreak/exchange", std::move(request), BringsChanges);
}

void ItemApi::AddItems(std::vector<data::rt::ItemContainer> const& goods)
{
    for (auto const& each : goods)
        if (each.itemType == ItemContainerType::Item)
            RuntimeData::Instance()->itemData.Add(each.itemId, each.amount);
}

Task<Reply<MAIL_READ_RES>> ItemApi::MailRead(std::vector<int64_t> mailIds)
{
    return Send<MAIL_READ_RES>("mail/read", MAIL_READ_REQ{std::move(mailIds)}, BringsChanges);
}

Task<Reply<MAIL_READ_RES>> ItemApi::MailReadAll()
{
    std::vector<int64_t> ids;
    for (auto const& mail : UserData::Instance()->userMailData.data)
        if (!mail->readFlag)
            ids.push_back(mail->id);
    return MailRead(std::move(ids));
}

Task<Result> ItemApi::MailDelete()
{
    auto reply = co_await Send<MAIL_INFO_RES>("mail/delete");
    co_return reply.result;
}

Task<Reply<LOGINBONUS_RES>> ItemApi::LoginBonus(bool isInBetween)
{
    auto const date = ServerClock::NetworkDate();
    auto reply = co_await Send<LOGINBONUS_RES>("bonus/login", BringsChanges);
    auto* user = UserData::Instance();
    if (!reply || !user)
        co_return reply;
    user->userLoginBonusData.Take(reply->loginBonuses);
    user->userLoginBonusRewardData.Take(reply->loginBonusRewards);
    if (!reply->loginBonusResults.empty())
        Tracking::EngagementManager::Instance().Track("[Push]loginbonus_received");
    auto const device = LocalDataModel::Get<LocalData::UserLoginbonusData>();
    std::ranges::copy(reply->loginBonusResults, std::back_inserter(device->unseen));
    std::ranges::copy(reply->slotLoginBonusResults, std::back_inserter(device->unseenSlots));
    if (isInBetween)
        co_return reply;
    auto const presented = std::make_shared<LOGINBONUS_RES>(*reply.content);
    presented->loginBonusResults = std::exchange(device->unseen, {});
    presented->slotLoginBonusResults = std::exchange(device->unseenSlots, {});
    reply.content = presented;
    user->userSlotLoginBonusResultData.Take(presented->slotLoginBonusResults);
    Remember(date);
    co_return reply;
}

bool ItemApi::CanReceiveTodayLoginBonus() const
{
    return IsNewDaySince(LocalDataModel::Get<LocalData::UserLoginbonusData>()->lastLoginbonusDate);
}

bool ItemApi::CanReceiveTodayLoginBonusSlot() const
{
    return IsNewDaySince(LocalDataModel::Get<LocalData::UserLoginbonusData>()->lastLoginbonusSlotDate);
}

Task<Reply<MISSION_RECEIVE_RES>> ItemApi::MissionReceive(int missionId)
{
    auto const mission = UserData::Instance()->userMissionData.Get(missionId);
    if (!mission)
        co_return {NoSuchMission(missionId), nullptr};
    MISSION_RECEIVE_REQ request{mission->id};
    auto reply = co_await Send<MISSION_RECEIVE_RES>("mission/receive", request, BringsChanges);
    if (reply)
        Tracking::EngagementManager::Instance().MissionReceive(Master::OrDefault(Master::MissionMaster::GetById(missionId)).missionType);
    co_return reply;
}

Task<Reply<MISSION_RECEIVE_ALL_RES>> ItemApi::MissionReceiveAll(int eventId)
{
    MISSION_RECEIVE_ALL_REQ request{eventId};
    auto reply = co_await Send<MISSION_RECEIVE_ALL_RES>("mission/receiveAll", request, BringsChanges);
    if (reply)
        Tracking::EngagementManager::Instance().MissionReceive();
    co_return reply;
}

Task<Result> ItemApi::MissionUpdateNotified(std::vector<int> missionIds)
{
    MISSION_UPDATE_REQ request;
    for (int id : missionIds)
        if (auto const mission = UserData::Instance()->userMissionData.Get(id))
        {
            mission->isNotified = true;
            request.missionUpdateParam.push_back({id, mission->id, mission->achievementValue, true});
        }
    auto reply = co_await Send<MISSION_INFO_RES>("mission/update", request);
    co_return reply.result;
}

Task<Result> ItemApi::MissionUpdateAchievement(int missionId, int value)
{
    auto const mission = UserData::Instance()->userMissionData.Get(missionId);
    if (!mission)
        co_return NoSuchMission(missionId);
    MISSION_UPDATE_REQ request;
    request.missionUpdateParam.push_back({missionId, mission->id, value, mission->isNotified});
    auto reply = co_await Send<MISSION_INFO_RES>("mission/update", request);
    co_return reply.result;
}

}
