// The battles of a quest: who goes there, how they end, and what they bring.
#include "api/QuestApi.h"

#include "api/WonGoods.h"
#include "data/local/UserIngameData.h"
#include "data/local/UserRecycleData.h"
#include "data/local/UserSortieLendingData.h"
#include "data/quest/BackgroundRepeatData.h"
#include "data/quest/BattleData.h"
#include "data/quest/BossRushData.h"
#include "data/quest/Evaluation.h"
#include "data/quest/LastStage.h"
#include "data/quest/SortieData.h"
#include "data/quest/StageDemands.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerConstants.h"
#include "data/system/TutorialManager.h"
#include "data/tracking/EngagementManager.h"
#include "framework/store/LocalDataModel.h"
#include "master/event/Event.h"
#include "utility/Sequences.h"

namespace ziz {

using data::rt::CampaignBoon, data::rt::ItemContainer, data::rt::ResultStatus;
using LocalData::UserIngameData, LocalData::UserSortieLendingData;

namespace {

/// As the server counts battles.
int BattleTypeOf(QuestType type, int stageId)
{
    switch (type)
    {
    case QuestType::Main: return 1;
    case QuestType::Material: return 2;
    case QuestType::Ticket: return 3;
    case QuestType::Hive: return 6;
    case QuestType::Bossrush: return 8;
    case QuestType::Event:
    {
        auto const& stage = Master::OrDefault(Master::EventQuestStageMaster::GetById(stageId));
        return Master::OrDefault(Master::EventMaster::GetById(stage.eventId)).kind == EventKind::DefenseBattle ? 7 : 4;
    }
    default: return 0;
    }
}

bool HasMap(UserIngameData::Quest const& quest) { return data::rt::HasMap(quest.type, quest.stageId); }

/// The stars of a won stage of the main quest or of an event. Those of other quests are the goals of their battle.
std::array<bool, 3> StarsOf(UserIngameData const& played, BattleOutcome const& outcome)
{
    std::array<bool, 3> stars{};
    auto const& quest = played.Running();
    if (quest.type != QuestType::Main && quest.type != QuestType::Event)
    {
        for (size_t i = 0; i < std::min(stars.size(), outcome.goals.size()); ++i)
            stars[i] = outcome.goals[i].second;
        return stars;
    }
    if (outcome.status != ResultStatus::Win || !played.Fight().isFinal)
        return stars;
    auto const map = HasMap(quest) ? RuntimeData::Instance()->simulationData.map : nullptr;
    auto const* stage = quest.type == QuestType::Event ? Master::EventQuestStageMaster::GetById(quest.stageId)
                                                       : Master::QuestStageMaster::GetById(quest.stageId);
    auto const goals = map ? map->achievements : Master::OrDefault(stage).Achievements();
    for (size_t i = 0; i < stars.size(); ++i)
        stars[i] = data::rt::CheckEvaluation(goals[i], map.get(), outcome.areAllEnemiesGone);
    return stars;
}

/// The unit that another player lends, and its place if it fights in this squad.
void NameBorrowed(data::rt::SortiePlayerGroup const& group, BATTLE_START_REQ& request)
{
    auto const lending = LocalDataModel::Get<UserSortieLendingData>();
    if (!lending->IsValid())
        return;
    if (auto const& pilot = lending->userCharacter)
    {
        auto const shown = RuntimeData::Instance()->GetCharacter(pilot->id);
        request.rentalCharacterId = pilot->characterId;
        request.rentalCharacterLevel = shown ? shown->Level() : 0;
        request.rentalCharacterExceedLimitStage = pilot->exceedLimitStage;
    }
    if (lending->userSupport)
        request.rentalSupportCharacterId = lending->userSupport->characterId;
    if (auto const& zur = lending->userZur)
    {
        request.rentalZurId = zur->zurId;
        request.rentalZurExceedLimitStage = zur->exceedLimitStage;
    }
    if (auto const& weapon = lending->userWeapon)
    {
        request.unitWeaponId = weapon->id;
        request.rentalWeaponId = weapon->weaponId;
    }
    if (std::ranges::none_of(group.Units, [&](auto const& unit) { return unit.record.userId == lending->userId; }))
        return;
    request.unitCharacterId = lending->userCharacterId;
    request.unitZurId = lending->userZurId;
    request.unitUserId = lending->userId;
    request.unitOrganizeNumber = lending->groupNumber;
    request.unitNumber = lending->unitNumber;
}

/// The results still show the borrowed unit when the quest has given it back. After a restart its owner may lend another one, or none.
void KeepInSight(LocalData::LentUnit const& lent)
{
    auto& user = *UserData::Instance();
    auto& lenders = user.userFollowQuestData;
    if (!user.GetFollow(lent.userId))
        lenders.followUserList.apend(lent.userInfo);
    lenders.followCharacterList.apend(lent.userCharacter);
    lenders.followCharacterList.apend(lent.userSupport);
    lenders.followZurList.apend(lent.userZur);
    lenders.followWeaponList.apend(lent.userWeapon);
}

/// What the results show as "before": taken when the battle is over and nothing is merged yet.
data::rt::BattleResultData Before(UserIngameData const& played, BattleOutcome const& outcome)
{
    auto const& runtime = *RuntimeData::Instance();
    auto const& battle = played.Fight();
    auto const stage = data::rt::LastStage::Get();
    data::rt::BattleResultData result{
        .status = outcome.status, .battleStageId = battle.stageId, .sortieGroupId = battle.squad, .enemyId = battle.enemy,
        .simulationId = played.Running().mapId, .IsFinalBattle = battle.isFinal, .wasStageCleared = stage && stage->isCleared,
        .PlayerLevelBefore = runtime.userStatus.playerLevel(), .PlayerExpBefore = runtime.userStatus->playerExp,
        .BattleAchievementGoalResult = outcome.goals, .damageReport = outcome.damageReport};
    if (auto const group = runtime.sortieData.getGroup(battle.squad))
        for (auto const& unit : group->Units)
            if (auto const pilot = unit.Character(); pilot && !UserData::Instance()->IsLending(*pilot->UserData()))
                result.LevelExpBeforeList.push_back({pilot->Id(), pilot->Level(), pilot->Exp()});
    for (auto const& item : runtime.itemData.getItems(ItemKind::CharacterExceedLimit))
        result.characterFragments[item->itemId()] = item->amount();
    if (auto const lending = LocalDataModel::Get<UserSortieLendingData>(); lending->IsValid())
    {
        result.FollowUser = lending->userInfo;
        KeepInSight(*lending);
    }
    return result;
}

/// What the battle did to the map of its quest.
void MarkOnMap(UserIngameData::Battle const& battle, bool isWon)
{
    auto& runtime = *RuntimeData::Instance();
    if (isWon && runtime.simulationData.map)
        runtime.simulationData.map->RemoveEnemy(battle.enemy);
    auto const group = runtime.sortieData.getGroup(battle.squad);
    if (!isWon && group)
        for (auto& unit : group->Units)
            unit.record.userUnitCurrentHp = 0;
}

}

Task<Result> QuestApi::BattleStart(int sortieGroup, int enemyGroup, int battleStageId)
{
    auto const quest = LocalDataModel::Get<UserIngameData>();
    auto const group = RuntimeData::Instance()->sortieData.getGroup(sortieGroup);
    if (!group)
        co_return Result::Refused(ResultCode::Fatal, "this squad is not out");

    BATTLE_START_REQ request{.stageId = battleStageId, .organizeNumber1 = group->organizeNum};
    NameBorrowed(*group, request);
    for (auto const& unit : group->Units)
    {
        auto const power = unit.GetUnit().TeamPower();
        request.powerCharacter += power[0];
        request.powerSupport += power[1];
        request.powerZur += power[2];
        request.powerWeapon += power[3];
    }
    request.powerTotal = request.powerCharacter + request.powerSupport + request.powerZur + request.powerWeapon;

    auto reply = co_await Send<BATTLE_START_RES>("battle/begin", request, BringsChanges);
    if (!reply)
        co_return reply.result;
    bool const isFinal = RuntimeData::Instance()->simulationData.IsFinalBattle(enemyGroup);
    auto const& event = Master::OrDefault(Master::EventMaster::GetById(quest->Running().eventId));
    quest->StartBattle({.id = reply->userStageId, .stageId = battleStageId, .isFinal = isFinal, .squad = sortieGroup, .enemy = enemyGroup,
                        .drops = reply->drop, .skipSimulation = event.skipSimulation});
    quest->Save();
    auto& runtime = *RuntimeData::Instance();
    runtime.backgroundRepeatData.battleStartTime = ServerClock::NetworkTime();
    runtime.backgroundRepeatData.AddBattleStage(battleStageId, group->organizeNum, isFinal);
    runtime.battleData.Set(quest->Running().stageId, sortieGroup, battleStageId, enemyGroup);
    co_return reply.result;
}

Task<Result> QuestApi::BattleEnd(BattleOutcome outcome)
{
    auto const quest = LocalDataModel::Get<UserIngameData>();
    auto const played = *quest;  // EndBattle forgets most of it
    auto const& running = played.Running();
    auto const& battle = played.Fight();
    bool const isWon = outcome.status == ResultStatus::Win, hasMap = HasMap(running);
    auto const stars = StarsOf(played, outcome);
    auto result = Before(played, outcome);
    auto const moneyBefore = RuntimeData::Instance()->userStatus->money;

    BATTLE_END_REQ request{.battleType = BattleTypeOf(running.type, running.stageId), .userQuestStageId = running.id,
                           .userStageId = battle.id, .action = isWon ? "W" : "L", .evaluation1 = stars[0], .evaluation2 = stars[1],
                           .evaluation3 = stars[2], .isFinal = battle.isFinal,
                           .tutorialStep = TutorialManager::Instance().RequestTutorialStep(TutorialStep::Simulation), .clearTime = outcome.clearTime};
    if (auto const rush = RuntimeData::Instance()->bossRushGroupData.GetBossRushQuestData(running.stageId); rush && running.type == QuestType::Bossrush)
    {
        request.score = rush->Score + rush->Bonus;
        request.lv = rush->Level;
    }
    auto reply = co_await Send<BATTLE_END_RES>("battle/finish", request, BringsChanges);
    if (!reply)
        co_return reply.result;

    if (isWon)
    {
        auto const& stage = Master::OrDefault(Master::BattleStageMaster::GetById(battle.stageId));
        auto const campaigns = data::rt::CampaignsOn(running.type, running.stageId);
        auto const gained = RuntimeData::Instance()->userStatus->money - moneyBefore;
        result.PlayerExperiencePoints = campaigns.Change(CampaignBoon::PlayerExp, stage.playerRewardExp);
        result.ExperiencePoints = campaigns.Change(CampaignBoon::CharacterExp, stage.rewardExp);
        // Nothing for one that was won before in the same try.
        result.Money = int(std::min<int64_t>(campaigns.Change(CampaignBoon::Money, stage.rewardMoney), gained));
        AddWon(result, *reply.content);
    }
    bool const isOver = data::rt::StateAfterBattle(hasMap, isWon, battle.isFinal) != data::rt::QuestState::Begun;
    Tracking::EngagementManager::Instance().BattleFinish(isWon, running);
    if (isWon)
        Log("Win: skipSimulation: {}, resultStatus: {}", battle.skipSimulation, ToString(outcome.status));
    else
        Log("Lose: skipSimulation: {}", battle.skipSimulation);
    quest->EndBattle(stars, isWon, isOver);
    quest->Save();
    if (hasMap)
        MarkOnMap(battle, isWon);
    RuntimeData::Instance()->backgroundRepeatData.battleEndTime = ServerClock::NetworkTime();
    TutorialManager::Instance().Update(request.tutorialStep);

    auto ended = reply.result;
    if (isOver)
        ended = co_await QuestEnd();
    auto const recycled = co_await RecycleWon(result.obtainItems);
    RuntimeData::Instance()->battleResultData = std::move(result);
    co_return recycled ? ended : recycled;
}

Task<Result> QuestApi::RecycleWon(std::vector<ItemContainer>& won)
{
    auto const settings = LocalDataModel::Get<LocalData::UserRecycleData>();
    std::vector<int64_t> weapons;
    for (auto& item : won)
    {
        auto const weapon = UserData::Instance()->userWeaponData.getById(item.userWeaponId);
        item.isRecycled = weapon && settings->CanRecycle(*weapon);
        if (item.isRecycled)
            weapons.push_back(weapon->id);
    }
    Result result;
    for (auto const& part : Chunk(weapons, std::max(ServerConstants::Instance().recycleWeaponLimit, 1)))
    {
        RECYCLE_WEAPON_REQ const request{part};
        auto reply = co_await Send<RECYCLE_RES>("recycle/weapon", request, BringsChanges);
        result = std::move(reply.result);
        if (!result)
            break;
        RuntimeData::Instance()->WeaponRemove(part);
    }
    co_return result;
}

}
