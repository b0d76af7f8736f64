// Errands on which pilots are away for a while.
#include "api/ExpeditionRecords.h"
#include "api/SyncRecords.h"
#include "data/quest/ExpeditionTeam.h"
#include "master/event/Expedition.h"
#include "server/Belongings.h"
#include "server/Growth.h"
#include "server/Missions.h"
#include "server/Rewards.h"
#include "server/Squads.h"
#include "server/Wallet.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"
#include "utility/Random.h"

namespace server {

namespace {

using data::rt::CampaignBoon, data::rt::Campaigns;

bool IsBack(UserExpedition const& expedition)
{
    return expedition.status == UserExpedition::Expedition && expedition.completedTime.UnixTime() <= ServerClock::NetworkTime();
}

void CheckPilots(PlayerData const& player, Master::ExpeditionRecord const& master, std::array<int64_t, data::rt::ExpeditionTeamSize> const& pilots)
{
    std::vector<std::shared_ptr<data::rt::Character>> going;
    for (auto id : pilots)
    {
        Owned(player.userCharacterData, id);
        if (IsAway(player, id) || std::ranges::count(pilots, id) > 1)
            throw Refusal(Code::Malformed, "a pilot can only be in one place");
        going.push_back(std::make_shared<data::rt::Character>());
        going.back()->Init(player.userCharacterData.getById(id));
    }
    auto isLowLevel = [&](auto const& pilot) { return pilot->Level() < master.requireLevel; };
    auto isUnmet = [&](auto const* condition) { return !data::rt::IsMetByPilots(*condition, going); };
    if (std::ranges::any_of(going, isLowLevel)
        || std::ranges::any_of(Master::ExpeditionConditionMaster::GetByConditionId(master.conditionId), isUnmet))
        throw Refusal(Code::Malformed, "the expedition asks for other pilots");
}

/// All that is certain, and one by chance for each place that is left to it.
std::vector<int> DrawRewards(Master::ExpeditionRecord const& master)
{
    std::vector<int> ids;
    auto rows = Master::ExpeditionRewardMaster::GetByRewardId(master.rewardId);
    for (auto const* row : rows)
        if (row->fixedReward)
            ids.push_back(row->id);
    std::erase_if(rows, [](auto const* row) { return row->fixedReward; });
    for (int slot = 0; slot < std::max(master.rewardLotterySlot, 1); ++slot)
        if (auto const* drawn = WeightSample(rows, &Master::ExpeditionRewardRecord::weight))
            ids.push_back(drawn->id);
    return ids;
}

Campaigns CampaignsOn(PlayerData const& player, int expeditionId)
{
    return Campaigns::ForExpedition(Master::CampaignMaster::GetAllRecords(), expeditionId, player.userStatusData.playerLevel);
}

bool IsOpen(PlayerData const& player, Master::ExpeditionRecord const& master)
{
    auto const stage = player.userQuestStage.Get(master.questId);
    return master.questId == 0 || (stage && stage->cleared);
}

/// New content has taken it away. Who is back brings what he has found; the others get back what their way has cost.
void SendHome(PlayerData& player, UserExpedition const& expedition)
{
    Letter const letter{"遠征先がなくなりました", "操縦士は無事に戻りました。\n代わりにこちらをお受け取りください。"};
    bool hasFound = false;
    for (int id : expedition.rewardIds)
        if (auto const* reward = Master::ExpeditionRewardMaster::GetById(id); reward && IsBack(expedition))
        {
            Send(player, GoodsOf(*reward), letter);
            hasFound = true;
        }
    if (int const fuel = player.expeditionFuel[expedition.expeditionId]; fuel > 0 && !hasFound)
        Send(player, {ItemContainerType::Stamina, 0, fuel}, letter);
}

/// Those that have opened since wait for a team from now on.
EXPEDITION_INFO_RES Expeditions(Player& player)
{
    auto& expeditions = player.data.userExpeditionData;
    std::erase_if(expeditions.data, [&](auto const& expedition) {
        bool const isGone = !Master::ExpeditionMaster::GetById(expedition->expeditionId);
        if (isGone && expedition->status == UserExpedition::Expedition)
            SendHome(player.data, *expedition);
        return isGone;
    });
    for (auto const* master : Master::ExpeditionMaster::GetAllRecords())
        if (IsOpen(player.data, *master) && !expeditions.Get(master->id))
            *expeditions.GetOrAdd(master->id) = {.id = NewRecordId(player.data), .userId = player.data.userStatusData.id,
                                                 .expeditionId = master->id, .status = UserExpedition::Waiting};
    return {expeditions.data};
}

std::shared_ptr<UserExpedition> SendOut(PlayerData& player, ExpeditionEntryReq const& request)
{
    auto const& master = Known<Master::ExpeditionMaster>(request.expeditionId);
    if (!IsOpen(player, master))
        throw Refusal(Code::Malformed, "this expedition is not open yet");
    auto const away = std::ranges::count(player.userExpeditionData.data, int(UserExpedition::Expedition), &UserExpedition::status);
    if (away >= player.userStatusData.expeditionSlotMax)
        throw Refusal(Code::SoldOut, "no more expeditions can be out at once");

    auto expedition = player.userExpeditionData.GetOrAdd(master.id);
    if (expedition->status == UserExpedition::Expedition)
        throw Refusal(Code::Malformed, "this expedition is out already");
    CheckPilots(player, master, {request.characterId1, request.characterId2, request.characterId3, request.characterId4});
    int const fuel = CampaignsOn(player, master.id).Change(CampaignBoon::Stamina, master.stamina);
    PayStamina(player, fuel);
    player.expeditionFuel[master.id] = fuel;

    *expedition = {.id = expedition->id ? expedition->id : NewRecordId(player), .userId = player.userStatusData.id, .expeditionId = master.id,
                   .status = UserExpedition::Expedition,
                   .completedTime = ServerDate(ServerClock::NetworkDate() + std::chrono::minutes(master.time)),
                   .rewardIds = DrawRewards(master), .characterId1 = request.characterId1, .characterId2 = request.characterId2,
                   .characterId3 = request.characterId3, .characterId4 = request.characterId4};
    return expedition;
}

EXPEDITION_ENTRY_RES Enter(Player& player, EXPEDITION_ENTRY_REQ const& request)
{
    EXPEDITION_ENTRY_RES reply;
    for (auto const& entry : request.organize)
        reply.expeditions.push_back(SendOut(player.data, entry));
    return reply;
}

void CallBack(UserExpedition& expedition)
{
    expedition.status = UserExpedition::Waiting;
    expedition.characterId1 = expedition.characterId2 = expedition.characterId3 = expedition.characterId4 = 0;
    expedition.rewardIds.clear();
}

EXPEDITION_ENTRY_RES Cancel(Player& player, EXPEDITION_CANCEL_REQ const& request)
{
    auto& expedition = Owned(player.data.userExpeditionData, request.expeditionId);
    if (expedition.status != UserExpedition::Expedition)
        throw Refusal(Code::Malformed, "nobody is away on this expedition");
    CallBack(expedition);
    EXPEDITION_ENTRY_RES reply;
    reply.expeditions = {player.data.userExpeditionData.Get(expedition.expeditionId)};
    return reply;
}

ExpeditionResult TakeResult(PlayerData& player, UserExpedition& expedition)
{
    auto const& master = Known<Master::ExpeditionMaster>(expedition.expeditionId);
    auto const campaigns = CampaignsOn(player, master.id);
    ExpeditionResult result{master.id, campaigns.Change(CampaignBoon::CharacterExp, master.rewardExp)};
    for (auto id : PilotsOf(expedition))
        if (auto const pilot = player.userCharacterData.getById(id))
        {
            auto const before = pilot->exp;
            AddExp(player, *pilot, result.rewardExp);
            pilot->expeditionCount += 1;
            result.characters.push_back({id, before, pilot->exp});
        }
    for (int id : expedition.rewardIds)
        if (auto const* reward = Master::ExpeditionRewardMaster::GetById(id))
            result.rewards.push_back(GiveOrSend(player, Increase(GoodsOf(*reward), campaigns)).goods);
    CallBack(expedition);
    Count(player, Deed::Expedition);
    return result;
}

EXPEDITION_FINISH_RES Finish(Player& player, EXPEDITION_FINISH_REQ const& request)
{
    auto& expedition = Owned(player.data.userExpeditionData, request.expeditionId);
    if (!IsBack(expedition))
        throw Refusal(Code::Malformed, "the expedition is not back yet");
    EXPEDITION_FINISH_RES reply;
    reply.result = TakeResult(player.data, expedition);
    reply.expeditions = {player.data.userExpeditionData.Get(expedition.expeditionId)};
    return reply;
}

EXPEDITION_FINISHALL_RES FinishAll(Player& player)
{
    EXPEDITION_FINISHALL_RES reply;
    for (auto const& expedition : player.data.userExpeditionData.data)
        if (IsBack(*expedition) && Master::ExpeditionMaster::GetById(expedition->expeditionId))
        {
            reply.results.push_back(TakeResult(player.data, *expedition));
            reply.expeditions.push_back(expedition);
        }
    return reply;
}

}

Operations ExpeditionOperations()
{
    static constexpr Operation operations[] = {
        On<Cancel>("expedition/cancel"),
        On<Enter>("expedition/entry"),
        On<Finish>("expedition/finish"),
        On<FinishAll>("expedition/finishAll"),
        On<Expeditions>("expedition/info"),
    };
    return operations;
}

}
