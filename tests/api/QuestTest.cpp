// Quests and what their battles bring, on a server that plays by the game's tables.
#include "PlayFixture.h"

#include "data/local/UserIngameData.h"
#include "data/local/UserRecycleData.h"
#include "data/quest/BackgroundRepeatData.h"
#include "data/quest/BossRushData.h"
#include "data/quest/OrganizeInfo.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/RepeatPlay.h"
#include "data/quest/SideQuests.h"
#include "data/quest/SimulationMap.h"
#include "data/quest/SortieData.h"
#include "data/quest/SortieSquads.h"
#include "data/quest/SquadRules.h"
#include "data/quest/StageDemands.h"
#include "data/runtime/Dictionary.h"
#include "platform/Json.h"

using namespace ziz;
using data::rt::ResultStatus;

struct QuestTest : PlayFixture
{
    static BattleOutcome Victory() { return {.status = ResultStatus::Win, .goals = {{1, true}, {2, true}, {3, true}}, .clearTime = 4200}; }

    /// Beats every group on the map of the first stage. `between` comes after each step.
    void PlayOnMap(std::function<void()> const& between = [] {})
    {
        data::rt::OrganizeInfo::SetSortie(1, 0);
        ASSERT_TRUE(Await(client->MainQuestStart(1)));
        between();
        auto const map = Runtime().simulationData.GetSimulationMap(Master::QuestStageMaster::GetById(1)->simulationId);
        ASSERT_TRUE(map);
        for (auto const groups = map->EnemyGroupInfo; auto const& group : groups)
        {
            ASSERT_TRUE(Await(client->BattleStart(1, group->unitNum(), group->group.battleStageId)));
            between();
            ASSERT_TRUE(Await(client->BattleEnd(Victory())));
            between();
            if (Runtime().battleResultData.IsFinalBattle)
                break;
        }
        EXPECT_TRUE(Runtime().battleResultData.IsFinalBattle);
    }

    static std::string Belongings() { return ToJson(User().userItemData.data) + ToJson(User().userWeaponData.data) + ToJson(*User().userStatus); }
};

TEST_F(QuestTest, APlayersProgressOutlastsEveryCrash)
{
    int const stamina = Runtime().userStatus.Stamina();
    auto const money = User().userStatus->money;
    auto const exp = User().userCharacterData.data.front()->exp;
    EXPECT_FALSE(Await(client->MainQuestStart(2))) << "the first stage comes first";

    PlayOnMap([&] { CrashServer(); });
    auto const& result = Runtime().battleResultData;
    EXPECT_EQ(result.status, ResultStatus::Win);
    EXPECT_FALSE(result.obtainItems.empty());
    EXPECT_GT(User().userStatus->money, money);
    EXPECT_GT(User().userCharacterData.data.front()->exp, exp);
    EXPECT_LT(Runtime().userStatus.Stamina(), stamina);
    auto const belongings = Belongings();

    Restart();
    EXPECT_EQ(Belongings(), belongings);
    EXPECT_FALSE(LocalDataModel::Get<LocalData::UserIngameData>()->IsQuestRunning());
    ASSERT_TRUE(Runtime().questMainData.getQuestStageById(1)->cleared());
    EXPECT_TRUE(Await(client->MainQuestStart(2)));
}

TEST_F(QuestTest, CampaignsKeepWhatTheyPromise)
{
    ASSERT_TRUE(Await(client->CampaignInfo()));
    auto const& stage = *Master::QuestStageMaster::GetById(1);
    auto const demands = data::rt::DemandsOf(QuestType::Main, stage.id);
    EXPECT_EQ(demands->fuel, (stage.stamina + 1) / 2) << "half the fuel for the first chapter";
    int const stamina = Runtime().userStatus.Stamina();
    data::rt::OrganizeInfo::SetSortie(1, 0);
    ASSERT_TRUE(Await(client->MainQuestStart(1)));
    EXPECT_EQ(Runtime().userStatus.Stamina(), stamina - demands->fuel);

    auto const group = Runtime().simulationData.GetSimulationMap(stage.simulationId)->EnemyGroupInfo.front();
    auto const pilot = User().userCharacterData.data.front()->id;
    int const exp = User().userCharacterData.getById(pilot)->exp;
    int const forBattle = Runtime().sortieData.getGroup(1)->Stamina();
    EXPECT_EQ(forBattle, (data::rt::FuelOf(data::rt::UnitsOfSquad(1), false) + 1) / 2) << "and for each battle";
    ASSERT_TRUE(Await(client->BattleStart(1, group->unitNum(), group->group.battleStageId)));
    EXPECT_EQ(Runtime().userStatus.Stamina(), stamina - demands->fuel - forBattle);
    ASSERT_TRUE(Await(client->BattleEnd(Victory())));
    int const usual = Master::BattleStageMaster::GetById(group->group.battleStageId)->rewardExp;
    EXPECT_EQ(User().userCharacterData.getById(pilot)->exp, exp + (usual * 3 + 1) / 2) << "and half as much experience again";
    EXPECT_EQ(Runtime().battleResultData.ExperiencePoints, (usual * 3 + 1) / 2);
}

TEST_F(QuestTest, FuelAndBonusesComeThoughTheClockWasAheadOnce)
{
    constexpr std::chrono::days ahead(30), day(1);
    Pass(ahead);
    ASSERT_TRUE(Await(client->LoginBonus()));
    data::rt::OrganizeInfo::SetSortie(1, 0);
    ASSERT_TRUE(Await(client->MainQuestStart(1)));
    Pass(-ahead);
    ASSERT_TRUE(Await(client->UserInfo()));
    int const fuel = Runtime().userStatus.Stamina();

    Pass(day);
    EXPECT_FALSE(Await(client->LoginBonus())->loginBonusResults.empty());
    EXPECT_GT(Runtime().userStatus.Stamina(), fuel);
}

TEST_F(QuestTest, TheServerPlaysAQuestAgainForAsLongAsItTakes)
{
    PlayOnMap();
    auto const& repeat = Runtime().backgroundRepeatData;
    std::vector<data::rt::BackgroundRepeatState> told;
    auto subscription = PlayerChanges::Instance().onChanged.Subscribe([&](PlayerParts changed) {
        if (changed.Has(PlayerPart::Quests))
            told.push_back(repeat.state);
    });
    ASSERT_TRUE(Await(client->QuestBgBegin()));
    ASSERT_FALSE(told.empty());
    EXPECT_EQ(told.back(), data::rt::BackgroundRepeatState::RepeatStart) << "reminders hang on it";
    ASSERT_GT(repeat.maxCount, 1);
    int const stamina = Runtime().userStatus.Stamina();
    auto const exp = User().userStatus->playerExp;

    Pass(std::chrono::seconds(repeat.clearTime));
    CrashServer();
    TellServer(fmt::format("ahead={}", passed.count()));
    ASSERT_TRUE(Await(client->QuestBgFinish()));
    EXPECT_FALSE(repeat.result.obtainItems.empty());
    EXPECT_GT(User().userStatus->playerExp, exp);
    EXPECT_GT(Runtime().userStatus.Stamina(), stamina) << "what was not played is given back";
    EXPECT_NE(told.back(), data::rt::BackgroundRepeatState::RepeatStart);
    EXPECT_FALSE(Await(client->QuestBgFinish()));
}

TEST_F(QuestTest, ARepeatMayRecycleMoreWeaponsThanOneRequestNames)
{
    PlayOnMap();
    for (auto const rarity : {Rarity::N, Rarity::R, Rarity::SR, Rarity::SSR})
        LocalDataModel::Get<LocalData::UserRecycleData>()->Set(rarity, true, 99);
    ASSERT_TRUE(Await(client->DebugSetup({.goods = {{ItemContainerType::Stamina, 0, 900}}}))) << "for so many tries that weapons drop";
    ASSERT_TRUE(Await(client->QuestBgBegin()));
    auto const& repeat = Runtime().backgroundRepeatData;
    Pass(std::chrono::seconds(repeat.clearTime * repeat.maxCount));

    auto constants = ServerConstants::Instance();
    constants.recycleWeaponLimit = 1;
    ServerConstants::SetConstants(constants);
    auto const weapons = User().userWeaponData.data.size();
    ASSERT_TRUE(Await(client->QuestBgFinish()));
    EXPECT_TRUE(std::ranges::count(repeat.result.obtainItems, ItemContainerType::RecyclePoint, &data::rt::ItemContainer::itemType));
    EXPECT_EQ(User().userWeaponData.data.size(), weapons);
}

TEST_F(QuestTest, TheSquadsRepeatAQuestNoOftenerThanTheServerAllows)
{
    RepeatPlay repeat;
    int plays = 1;
    for (; repeat.WhyNotAgain(QuestType::Material, 1) != RepeatStop::CountMax; ++plays)
        repeat.CountPlay();
    EXPECT_EQ(plays, ServerConstants::Instance().repeatMax);
    EXPECT_NE(repeat.WhyNotAgain(QuestType::Main, 1), RepeatStop::CountMax) << "its map opens once more";
}

TEST_F(QuestTest, AnEventsQuestIsRepeatedNoLongerThanTheEventRuns)
{
    using namespace std::chrono_literals;
    constexpr int stage = 1101, battle = 521;
    constexpr auto play = 42s, left = 100s;
    auto const& event = *Master::EventMaster::GetById(Master::EventQuestStageMaster::GetById(stage)->eventId);
    Pass(std::chrono::floor<std::chrono::seconds>(event.EndDate() - ServerClock::NetworkDate()) - left);
    JoinAs("Far");
    data::rt::OrganizeInfo::SetSortie(1, 0);
    ASSERT_TRUE(Await(client->EventQuestStart(stage)));
    ASSERT_TRUE(Await(client->BattleStart(1, 0, battle)));
    Pass(play);
    ASSERT_TRUE(Await(client->BattleEnd(Victory())));
    int const stamina = Runtime().userStatus.Stamina();
    ASSERT_TRUE(Await(client->QuestBgBegin()));
    auto const& repeat = Runtime().backgroundRepeatData;
    ASSERT_GT(repeat.maxCount, 1);

    Pass(left);
    ASSERT_TRUE(Await(client->QuestBgInfo()));
    EXPECT_EQ(repeat.state, data::rt::BackgroundRepeatState::RepeatBreak);
    EXPECT_EQ(repeat.currentCount, 1);
    int const paid = stamina - Runtime().userStatus.Stamina(), plays = repeat.maxCount;
    ASSERT_TRUE(Await(client->QuestBgFinish()));
    EXPECT_EQ(stamina - Runtime().userStatus.Stamina(), paid / plays) << "what was not played is given back";
}

TEST_F(QuestTest, EveryKindOfQuestIsWonOnceForEachTimeThatItIsPaidFor)
{
    JoinAs("Far");
    data::rt::OrganizeInfo::SetSortie(1, 0);
    auto const& material = Runtime().materialQuestData.quests.front().stages.front()->master;
    struct { QuestType type; int stage, battle; std::function<Task<Result>()> begin; } const quests[] = {
        {QuestType::Material, material.id, material.battleId, [&] { return client->MaterialQuestStart(material.id); }},
        {QuestType::Ticket, 1, 401, [&] { return client->TicketQuestStart(1); }},
        {QuestType::Hive, 11, 601, [&] { return client->StartHive(11); }},
        {QuestType::Event, 1001, 0, [&] { return client->EventStoryQuestStart(1001); }},
        {QuestType::Event, 1002, 501, [&] { return client->EventQuestStart(1002); }},
        {QuestType::Bossrush, 1, 701, [&] { return client->BossRushBegin(1); }}};
    for (auto const& [type, stage, battle, begin] : quests)
    {
        int const fuel = Runtime().userStatus.Stamina(), asked = FuelToBegin(*data::rt::DemandsOf(type, stage), data::rt::UnitsOfSquad(1), false);
        auto const began = Await(begin());
        ASSERT_TRUE(began) << ToString(type) << began.error;
        if (battle == 0)
        {
            ASSERT_TRUE(Await(client->EventStoryQuestEnd()));
            continue;
        }
        EXPECT_FALSE(Await(client->BattleStart(1, 0, 101))) << "a battle of another quest";
        ASSERT_TRUE(Await(client->BattleStart(1, 0, battle))) << ToString(type);
        EXPECT_EQ(fuel - Runtime().userStatus.Stamina(), asked) << ToString(type);
        if (type == QuestType::Event)
            Pass(std::chrono::seconds(Victory().clearTime / 100));
        auto const fought = *LocalDataModel::Get<LocalData::UserIngameData>();
        ASSERT_TRUE(Await(client->BattleEnd(Victory()))) << ToString(type);
        auto const& result = Runtime().battleResultData;
        EXPECT_EQ(result.status, ResultStatus::Win);
        if (type == QuestType::Event)
        {
            EXPECT_EQ(std::ranges::count(result.obtainItems, 75, &data::rt::ItemContainer::amount), 1) << "50 points, raised by the event's bonus";
        }

        auto const belongings = Belongings();
        BATTLE_END_REQ const again{.userQuestStageId = fought.Running().id, .userStageId = fought.Fight().id, .action = "W", .isFinal = true};
        EXPECT_FALSE(Await(client->Post<BATTLE_END_RES>("battle/finish", again))) << "one victory, one reward";
        EXPECT_EQ(Belongings(), belongings);
    }
    EXPECT_EQ(User().userHiveData.data.size(), 1u);

    auto const fastest = [&](int battle) { return Await(client->TimeAttackRanking(battle))->rankingList.front().clearTime; };
    EXPECT_EQ(fastest(501), Victory().clearTime) << "battles without a map are ranked by their time";
    EXPECT_GT(fastest(401), Victory().clearTime) << "but not by one that the server's clock can't confirm";
    ASSERT_TRUE(Await(client->DictionaryStoryEvent()));
    ASSERT_FALSE(User().userEventStoryId.empty());
    EXPECT_EQ(User().userEventStoryId.front(), 21);
}

TEST_F(QuestTest, ADefeatCostsNoTryAndSupportersLearnFromVictories)
{
    JoinAs("MidWay");
    auto const& pilots = User().userCharacterData.data;
    auto const& zurs = User().userZurData.data;
    auto const fighter = pilots[0]->id, supporter = pilots[1]->id;
    ASSERT_TRUE(Await(client->OrganizeSaveGroup(1, {{{fighter, supporter, zurs[0]->id}}})));
    auto const expOf = [](int64_t pilot) { return User().userCharacterData.getById(pilot)->exp; };
    int const before = expOf(fighter), supporterBefore = expOf(supporter);

    auto const quest = [] { return Runtime().materialQuestData.quests.front(); };
    int const tries = quest().left();
    for (auto const& outcome : {BattleOutcome{.status = ResultStatus::Lose}, BattleOutcome{.status = ResultStatus::Win}})  // without any goal
    {
        data::rt::OrganizeInfo::SetSortie(1, 0);
        auto const& stage = quest().stages.front()->master;
        ASSERT_TRUE(Await(client->MaterialQuestStart(stage.id)));
        ASSERT_TRUE(Await(client->BattleStart(1, 0, stage.battleId)));
        ASSERT_TRUE(Await(client->BattleEnd(outcome)));
        EXPECT_EQ(quest().left(), outcome.status == ResultStatus::Win ? tries - 1 : tries);
    }
    int const learned = expOf(fighter) - before;
    EXPECT_GT(learned, 0);
    EXPECT_EQ(expOf(supporter) - supporterBefore, learned / 2);
}

TEST_F(QuestTest, WhatWasWonBeforeARetreatIsWonOnce)
{
    constexpr int hard = 4;
    JoinAs("Far");
    int const tries = Runtime().questMainData.challengesLeft();
    auto const winOneAndRetreat = [&] {
        data::rt::OrganizeInfo::SetSortie(1, 0);
        EXPECT_TRUE(Await(client->MainQuestStart(hard)));
        EXPECT_EQ(Runtime().questMainData.challengesLeft(), tries - 1);
        auto const map = Runtime().simulationData.GetSimulationMap(Master::QuestStageMaster::GetById(hard)->simulationId);
        auto const group = map->EnemyGroupInfo.front();
        auto const money = User().userStatus->money;
        EXPECT_TRUE(Await(client->BattleStart(1, group->unitNum(), group->group.battleStageId)));
        EXPECT_TRUE(Await(client->BattleEnd(Victory())));
        EXPECT_TRUE(Await(client->QuestEnd()));
        EXPECT_EQ(Runtime().questMainData.challengesLeft(), tries);
        return User().userStatus->money > money;
    };
    EXPECT_TRUE(winOneAndRetreat());
    EXPECT_FALSE(winOneAndRetreat()) << "it is still the same try";
    EXPECT_FALSE(winOneAndRetreat());
    Pass(std::chrono::days(1));
    ASSERT_TRUE(Await(client->QuestInfo()));
    EXPECT_TRUE(winOneAndRetreat()) << "each day has its own";
}

TEST_F(QuestTest, BossRushesBeginAnewEachWeek)
{
    constexpr int rush = 1, quest = 1;
    JoinAs("Far");
    ASSERT_TRUE(Await(client->BossRushInfo(rush)));
    data::rt::OrganizeInfo::SetSortie(1, 0);
    ASSERT_TRUE(Await(client->BossRushBegin(quest)));
    ASSERT_TRUE(Await(client->BattleStart(1, 0, 701)));
    Runtime().bossRushGroupData.GetBossRushQuestData(quest)->Score = 300;
    ASSERT_TRUE(Await(client->BattleEnd(Victory())));

    auto const first = Await(client->BossRushInfo(rush))->bossrushInfos.front();
    ASSERT_TRUE(first.userBossrush);
    EXPECT_EQ(first.userBossrush->score, 300);
    Pass(std::chrono::days(7));
    auto const next = Await(client->BossRushInfo(rush))->bossrushInfos.front();
    EXPECT_GT(next.periodId, first.periodId);
    EXPECT_FALSE(next.userBossrush);
    EXPECT_TRUE(next.userBossrushQuests.empty());
    EXPECT_FALSE(next.rankingSetList.front().rankingList.empty()) << "others compete anew, too";
    auto const past = Await(client->BossRushRanking(rush, first.periodId))->rankingSetList.front().rankingList;
    EXPECT_EQ(std::ranges::count(past, 300, &BossrushRankInfo::score), 1) << "what was reached stays known";
}

TEST_F(QuestTest, AMissionOpensOnceTheOneBeforeItIsReceived)
{
    constexpr int winTheFirstStage = 501, trainAPilot = 502;
    PlayOnMap();
    auto const& missions = User().userMissionData;
    EXPECT_FALSE(missions.Get(trainAPilot));
    ASSERT_TRUE(Await(client->MissionReceive(winTheFirstStage)));
    EXPECT_TRUE(missions.Get(trainAPilot));
}

TEST_F(QuestTest, TheEncyclopediaTellsWhatIsNewUntilItIsSeen)
{
    using data::rt::Catalogue;
    for (auto catalogue : {Catalogue::Characters, Catalogue::Zurs, Catalogue::Weapons, Catalogue::ExtendedWeapons})
    {
        SCOPED_TRACE(ToString(catalogue));
        data::rt::Dictionary const dictionary(catalogue);
        EXPECT_TRUE(std::ranges::any_of(dictionary.elements, [](auto const& element) { return element.acquired != nullptr; }));
        std::set<int> numbers;
        for (auto const& element : dictionary.elements)
            EXPECT_TRUE(numbers.insert(element.number).second) << element.name << " stands there twice";

        EXPECT_TRUE(dictionary.IsUpdate());
        dictionary.ClearUpdate();
        EXPECT_FALSE(data::rt::Dictionary(catalogue).IsUpdate());
    }
}
