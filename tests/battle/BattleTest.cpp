#include "SampleContent.h"

#include "battle/Duel.h"
#include "battle/SeenBattle.h"
#include "battle/flow/BattleReport.h"
#include "battle/hud/DamageSources.h"
#include "battle/units/Squad.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"
#include "master/map/BattlesOnMap.h"
#include "master/quest/QuestStage.h"
#include "platform/Clock.h"
#include "platform/Frame.h"

#include <numeric>

using namespace ziz;
using namespace ziz::Battle;

namespace {

struct Battles : SampleContent
{
    static BattleSetup Stage(int id, int level = 1, size_t units = 4)
    {
        auto setup = BattleSetup::OfStage(id);
        setup.SetSquad(FirstSquad(level, 1 + level / 5, units));
        return setup;
    }
};

struct Diary : BattleHost
{
    void ShowStateBar(BattleStateBarType bar) override { Note(ToString(bar)); }
    void PlaySound(BattleSound sound) override { Note(ToString(sound)); }
    void PlayVoice(int pilot, BattleVoice voice) override { Note(fmt::format("{}:{}", pilot, ToString(voice))); }
    Task<> PlayStory(int id, bool isStopping, std::function<void(bool)> started) override
    {
        Note(fmt::format("story {}", id));
        started(isStopping);
        if (isStoryBroken)
            throw std::runtime_error("no such story");
        co_await story;
    }
    Task<> Finish(BattleReport report) override
    {
        Note(ToString(report.status));
        co_return;
    }
    void Note(std::string_view what) { notes += fmt::format("{}; ", what); }

    Completion<> story;
    bool isStoryBroken = false;
    std::string notes;
};

/// Adds up what the player sees, but for what a gate suffers, and what goes on burning: reports leave both out.
struct Counter : BattleHud
{
    void PopDamage(IDamageApplicable const& struck, DamageResult const& hit, bool isTakenByUnit) override
    {
        auto const* unit = dynamic_cast<PlayerUnit const*>(&struck);
        if (unit ? !unit->IsGate() : !hit.IsDot)
            (isTakenByUnit ? onUnits : onEnemies) += hit.ActualDamageValue;
    }
    int64_t onUnits = 0, onEnemies = 0;
};

}

TEST_F(Battles, AllHaveTheirGround)
{
    for (auto const* stage : Master::BattleStageMaster::GetAllRecords())
        EXPECT_TRUE(std::filesystem::exists(StageFile(*stage))) << stage->id << " wants " << stage->background;
}

TEST_F(Battles, AreTheSameFromTheSameSeed)
{
    /// Each frame as a number, made from where everyone is and what is left of him.
    auto fight = [](uint32_t seed) {
        Duel duel(Stage(1011, 3), seed);
        auto& battle = duel.Battle();
        std::vector<size_t> frames;
        while (!battle.conditions.IsGameEnd())
        {
            duel.Step();
            std::string all;
            auto const tell = [&](IDamageApplicable const& one) {
                struct { glm::vec3 position, forward; int hp; } const state{one.Position(), one.Forward(), one.CurrentHp()};
                all.append(reinterpret_cast<char const*>(&state), sizeof state);
            };
            std::ranges::for_each(battle.units->AllUnits(), [&](auto const* unit) { tell(*unit); });
            std::ranges::for_each(battle.enemies->Enemies(), [&](auto const* enemy) { tell(*enemy); });
            frames.push_back(std::hash<std::string>()(all));
        }
        return frames;
    };
    auto const first = fight(7);
    std::vector<std::unique_ptr<char[]>> elsewhere;      // so that nothing of the second battle lies where the first one had it
    for (size_t size = 16; size < 4096; size += 8)
        elsewhere.push_back(std::make_unique<char[]>(size));
    auto const second = fight(7);
    EXPECT_GT(first.size(), 300u);
    auto const [end, other] = std::ranges::mismatch(first, second);
    EXPECT_TRUE(end == first.end() && other == second.end()) << "they differ from frame " << end - first.begin() << " of " << first.size();
    EXPECT_NE(first, fight(8));
}

TEST_F(Battles, EndHoweverTheyAreMixed)
{
    auto const stages = Master::BattleStageMaster::GetAllRecords();
    Dice dice(1);
    for (int battle = 0; battle < 2'000; ++battle)
    {
        auto const* stage = stages[size_t(dice.Between(0, int(stages.size())))];
        auto setup = Stage(stage->id, dice.Between(1, 41), size_t(dice.Between(1, 5)));
        setup.stage.timeLimit = dice.Between(0, 3) * 20 + 20;
        setup.bossrushLevel = 60;
        setup.drops = {{1, Rarity::N}, {2, Rarity::SSR}};
        auto counter = std::make_shared<Counter>();
        auto const report = Duel(setup, uint32_t(battle), std::make_shared<BattleHost>(), counter).Run(200);

        ASSERT_EQ(report.damage.TotalDamageCaused(), counter->onEnemies);
        ASSERT_EQ(report.damage.TotalDamageSuffered(), counter->onUnits);
        ASSERT_NE(report.status, ResultStatus::Retreat);
        ASSERT_EQ(report.units.size() + (setup.defense ? 1 : 0), setup.squad.size()) << "the gate is none of the squad's own";
    }
}

/// At the edge of the field, where the way ahead leads out of it, the comrades have nowhere to go either.
TEST_F(Battles, GoOnToWhereTheStickLastPointed)
{
    auto setup = Stage(1011);
    auto late = *setup.spawners[0];
    late.delayMin = late.delayMax = 1000;
    setup.spawners = {&late};
    Duel duel(setup, 1);
    auto& battle = duel.Battle();
    battle.units->IsAutoMove = false;
    battle.input.isStickMode = true;
    while (!battle.conditions.IsGameStart())
        duel.Step();
    auto& input = platform::GetFrame().input;
    auto const step = [&](std::vector<platform::InputEvent> events, float seconds = Duel::FrameTime) {
        input = std::move(events);
        for (float time = 0; time < seconds; time += Duel::FrameTime, input.clear())
            duel.Step();
    };
    auto const& led = *battle.units->PosessedUnit();
    for (float const way : {-1.0f, -8.0f})
    {
        step({{.kind = platform::InputKind::PointerDown, .position = {100, 300}}});
        step({{.kind = platform::InputKind::PointerMove, .position = {100, 200}}}, std::abs(way));
        auto const place = led.Position();
        step({{.kind = platform::InputKind::PointerUp, .position = {100, 200}}}, 2);
        EXPECT_FALSE(led.IsMoving()) << "after " << -way << " s";
        EXPECT_GT(glm::distance(led.Position(), place), 40) << "after " << -way << " s";
    }
    step({}, 1);
    for (auto const* unit : battle.units->ActiveUnits())
        EXPECT_FALSE(unit->IsMoving()) << unit->UnitNumber();

    step({{.kind = platform::InputKind::PointerDown, .position = {100, 300}}});
    step({{.kind = platform::InputKind::PointerMove, .position = {100, 400}}}, 0.5f);
    step({{.kind = platform::InputKind::PointerMove, .position = {100, 300}}}, 0.5f);
    EXPECT_FALSE(led.IsMoving()) << "back in the middle";
}

TEST_F(Battles, KeepFollowersBesideTheLeaderWhoeverComesNear)
{
    Duel duel(SetupAgainst(1, 8), 1);
    auto& battle = duel.Battle();
    battle.units->IsAutoMove = battle.units->IsAutoSkill = false;
    while (!battle.conditions.IsGameStart())
        duel.Step();
    for (int frame = 0; frame < 60 * 20; ++frame)
    {
        duel.Step();
        for (auto const* unit : battle.units->ActiveUnits())
            ASSERT_FALSE(unit->IsMoving()) << "unit " << unit->UnitNumber() << " at frame " << frame;
    }
}

TEST_F(Battles, LetALeaderWithABladeDashInAndStepBack)
{
    Duel duel(SetupAgainst(2, 1), 1);
    auto& battle = duel.Battle();
    constexpr float near = 20, far = 50;
    int retreats = 0;
    bool isNear = false;
    for (int frame = 0; frame < 60 * 30; ++frame)
    {
        duel.Step();
        if (battle.enemies->Enemies().empty())
            continue;
        float const distance = glm::distance(battle.units->PosessedUnit()->Position(), battle.enemies->Enemies()[0]->Position());
        retreats += isNear && distance > far;
        isNear = distance < near || (isNear && distance <= far);
    }
    EXPECT_GT(retreats, 3);
}

TEST_F(Battles, GoFromTheStartToTheReport)
{
    auto setup = Stage(1011, 40, 1);
    Master::BattleAdvRecord const opening{.id = 1, .conditionType = BattleAdvCondition::Start, .storyId = 5, .gameStop = true};
    Master::BattleAdvRecord const ending{.id = 2, .conditionType = BattleAdvCondition::End, .storyId = 6};
    setup.stories = {&opening, &ending};
    auto diary = std::make_shared<Diary>();
    diary->story.Set();
    Duel duel(setup, 1, diary);
    EXPECT_EQ(duel.Run().status, ResultStatus::Win);
    int const pilot = setup.squad[0].characterId;
    EXPECT_EQ(diary->notes, fmt::format("Start; {0}:Start; story 5; story 6; Win; Finish; {0}:Win; Win; ", pilot));
}

TEST_F(Battles, StandStillDuringAStoryAndSurviveABrokenOne)
{
    auto setup = Stage(1011);
    Master::BattleAdvRecord const story{.id = 1, .conditionType = BattleAdvCondition::Start, .param1 = 2, .storyId = 5, .gameStop = true};
    setup.stories = {&story};
    auto diary = std::make_shared<Diary>();
    Duel duel(setup, 1, diary);
    for (int frame = 0; frame < 600; ++frame)
        duel.Step();
    EXPECT_NEAR(duel.Battle().time.TotalTime(), 2, 0.1f);
    diary->story.Set();
    duel.Step();
    EXPECT_FALSE(duel.Battle().time.IsPause());

    diary->isStoryBroken = true;
    EXPECT_NE(Duel(setup, 1, diary).Run().status, ResultStatus::Retreat);
}

TEST_F(Battles, AreDecidedOnce)
{
    struct { BattleConditionType kind; int timeLimit; int level; ResultStatus status; } const cases[] = {
        {BattleConditionType::AllEnemies, 5, 1, ResultStatus::Lose},
        {BattleConditionType::Survive, 5, 40, ResultStatus::Win},
        {BattleConditionType::Survive, 0, 1, ResultStatus::Win}};
    for (auto const& [kind, timeLimit, level, status] : cases)
    {
        auto setup = Stage(1012, level);
        setup.stage.victryCondisionType = kind;
        setup.stage.timeLimit = timeLimit;
        Duel duel(setup, 1);
        EXPECT_EQ(duel.Run().status, status);
        duel.Battle().conditions.NoticeWipeOut();
        duel.Battle().conditions.GameRetire();
        EXPECT_EQ(duel.Battle().conditions.Result(), status);
    }
}

TEST_F(Battles, AreNotWonWhileTheGateOrTheLastUnitFalls)
{
    for (int const stage : {800, 1012})
    {
        auto setup = Stage(stage, 40);
        setup.stage.victryCondisionType = BattleConditionType::Survive;
        setup.stage.timeLimit = 5;
        Duel duel(setup, 1);
        auto& battle = duel.Battle();
        while (battle.time.RemainTime() > 0.5f)
            duel.Step();
        for (auto* unit : battle.units->AllUnits())
            if (!setup.defense || unit->IsGate())
                unit->ApplyDamage({.IsHit = true, .ActualDamageValue = unit->MaxHp()});
        EXPECT_EQ(duel.Run().status, ResultStatus::Lose) << "stage " << stage;
    }
}

TEST_F(Battles, LeaveSomebodyToDefendTheGate)
{
    auto const fight = [](std::vector<UnitStats> squad) {
        auto setup = BattleSetup::OfStage(1032);
        setup.stories.clear();
        setup.SetSquad(std::move(squad));
        return Duel(setup, 1).Run().status;
    };
    auto squad = FirstSquad(40, 8);
    for (size_t i = 0; i + 1 < squad.size(); ++i)
        squad[i].currentHp = 0;
    EXPECT_EQ(fight(squad), ResultStatus::Win) << "the last one lives";
    EXPECT_EQ(fight(FirstSquad(40, 8, 1)), ResultStatus::Win) << "the only one";
}

TEST_F(Battles, KeepThePassiveSkillsOfWhomTheGateReplaces)
{
    constexpr int emergencyJump = 40601;
    auto squad = FirstSquad(20, 1);
    for (auto& unit : squad)
        unit.pilotPassive = unit.supportPassive = unit.zurPassive1 = unit.zurPassive2 = {};
    squad.back().zurPassive1 = StatsOf(*Master::PassiveSkillMaster::GetById(emergencyJump));
    auto setup = BattleSetup::OfStage(800);
    setup.SetSquad(squad);
    Duel duel(setup, 1);
    EXPECT_EQ(duel.Battle().units->AvoidanceJumps().size(), 1u);
}

TEST_F(Battles, LetEveryUnitStandStillOnceTheyAreDecided)
{
    for (int const level : {1, 20})
        for (uint32_t seed = 0; seed < 10; ++seed)
        {
            Duel duel(Stage(1182, level), seed);
            auto const& units = duel.Battle().units->AllUnits();
            duel.Run();
            std::vector<glm::vec3> places;
            std::ranges::transform(units, std::back_inserter(places), &PlayerUnit::Position);
            for (int frame = 0; frame < 60 * 3; ++frame)
                duel.Step();
            for (size_t i = 0; i < units.size(); ++i)
            {
                EXPECT_EQ(units[i]->Position(), places[i]) << "unit " << i << " with seed " << seed;
                EXPECT_FALSE(units[i]->IsMoving());
            }
        }
}

TEST_F(Battles, CanBePausedForSeveralReasons)
{
    Duel duel(Stage(1011), 1);
    auto& time = duel.Battle().time;
    time.SetTimeSlow();
    time.SetPause(PauseReason::Menu, true);
    time.SetPause(PauseReason::Menu, true);
    time.SetPause(PauseReason::Story, true);
    time.SetPause(PauseReason::Menu, false);
    EXPECT_EQ(GetClock().timeScale, 0);
    time.SetPause(PauseReason::Story, false);
    EXPECT_EQ(GetClock().timeScale, duel.Battle().tuning.focusActionTimeScale);
    time.SetQuickPlay(true);
    EXPECT_TRUE(time.IsSlow());
    time.SetBattleTimeScale();
    EXPECT_EQ(GetClock().timeScale, 2);
    time.ResetTimeScale();
}

TEST_F(Battles, OfTheMainQuestAreWonByTheSquadsThatItAsksFor)
{
    auto quests = Master::QuestStageMaster::GetAllRecords();
    std::ranges::stable_sort(quests, {}, [](auto const* quest) { return quest->warPotential; });

    constexpr int mostWithoutLimitBreak = 40;
    std::vector<int> levels;
    for (auto const* quest : quests)
    {
        std::vector<BattleSetup> battles;
        std::ranges::transform(Master::BattlesOnMap(quest->simulationId), std::back_inserter(battles), BattleSetup::OfStage);
        levels.push_back(LevelThatWins(battles, mostWithoutLimitBreak));
    }
    EXPECT_EQ(std::vector(levels.begin(), levels.begin() + 3), (std::vector{1, 1, 1})) << "a newcomer wins the first ones";
    // A few seeds can't tell one level from the next.
    EXPECT_EQ(std::ranges::adjacent_find(levels, [](int one, int next) { return next < one - 1; }), levels.end()) << fmt::format("{}", fmt::join(levels, " "));
    EXPECT_GT(levels.back(), 20);
    EXPECT_LE(levels.back(), mostWithoutLimitBreak);
}

TEST_F(Battles, OfOtherQuestsAreWonWithoutALimitBreak)
{
    using enum QuestKind;
    for (auto const kind : {Event, DefenseBattle, Material, Ticket, Hive})
        for (auto const* stage : Master::BattleStageMaster::Where(&Master::BattleStageRecord::questKind, kind))
            EXPECT_EQ(Duel(Stage(stage->id, 40), 1).Run().status, ResultStatus::Win) << stage->comment;
}

namespace {

struct Training
{
    int level, stage, skills;
};

std::vector<UnitStats> TrainedSquad(Training const& training)
{
    auto const pilots = Master::CharacterMaster::Where(&Master::CharacterRecord::exceedLimitStage, training.stage);
    auto const zurs = Master::ZurMaster::Where(&Master::ZurRecord::exceedLimitStage, training.stage);
    std::vector<UnitStats> squad;
    for (size_t i = 0; i < data::rt::Group::Size; ++i)
    {
        auto const pilot = std::make_shared<UserCharacter>();
        pilot->characterId = pilots[i]->characterId;
        pilot->exceedLimitStage = training.stage;
        pilot->exp = Master::CharacterExpMaster::GetLevelDataByLevel(pilots[i]->expId, training.level)->totalExp;
        pilot->characterSkillLv = pilot->passiveSkillLv = training.skills;
        auto const zur = std::make_shared<UserZur>();
        zur->zurId = zurs[i]->zurId;
        zur->exceedLimitStage = training.stage;
        zur->zurSkillLv = zur->passiveSkillLv_1 = zur->passiveSkillLv_2 = training.skills;

        data::rt::Unit unit{.character = std::make_shared<data::rt::Character>(), .zur = std::make_shared<data::rt::ZUR>()};
        unit.character->Init(pilot);
        unit.zur->Init(zur);
        squad.push_back(StatsOf(unit));
        squad.back().unitNumber = int(i) + 1;
    }
    return squad;
}

float SecondsToWin(std::vector<UnitStats> const& squad)
{
    constexpr uint32_t battles = 60;
    float seconds = 0;
    for (uint32_t seed = 0; seed < battles; ++seed)
    {
        auto setup = BattleSetup::OfStage(1092);
        setup.SetSquad(squad);
        Duel duel(setup, seed);
        EXPECT_EQ(duel.Run().status, ResultStatus::Win);
        seconds += duel.Time() / battles;
    }
    return seconds;
}

}

TEST_F(Battles, AreWonSoonerAfterEachStepOfGrowth)
{
    UserData::CreateInstance();
    RuntimeData::CreateInstance();
    float before = std::numeric_limits<float>::max();
    for (Training const training : {Training{10, 1, 1}, {30, 1, 1}, {30, 3, 1}, {30, 3, 10}, {30, 5, 10}})
    {
        float const seconds = SecondsToWin(TrainedSquad(training));
        EXPECT_LT(seconds, before) << "level " << training.level << ", stage " << training.stage << ", skills " << training.skills;
        before = seconds;
    }
    RuntimeData::DeleteInstance();
    UserData::DeleteInstance();
}

TEST_F(Battles, ShareOutAllDamageAmongTheSourcesOfAUnit)
{
    UnitStats unit;
    unit.weaponKind = 2001;
    UnitCounters counters;
    counters.AddDamage(CalcSkillType::Normal, true, 33);
    counters.AddDamage(CalcSkillType::DotDamage, true, 33);
    counters.AddDamage(CalcSkillType::Others, true, 34);
    counters.AddDamage(CalcSkillType::Normal, false, 0);

    auto const sources = SourcesOf(unit, counters);
    ASSERT_EQ(sources.size(), 2u);
    EXPECT_EQ(sources[0].name, "射撃");
    EXPECT_EQ(sources[0].share, 67);  // with what has no source
    EXPECT_EQ(sources[0].misses, 1);
    EXPECT_EQ(sources[1].name, "状態異常");
    EXPECT_EQ(sources[1].share, 33);
    EXPECT_EQ(SourcesOf(unit, {}).front().share, 0);

    auto const kinds = DamageByKind(counters);
    EXPECT_EQ(std::accumulate(kinds.begin(), kinds.end(), int64_t(0)), TotalDamage(counters));
}
