#include "Ids.h"

#include "master/character/Character.h"
#include "master/character/CharacterLimitBreak.h"
#include "master/character/Experience.h"
#include "master/character/Stamina.h"

#include <gtest/gtest.h>

using namespace ziz;
using namespace ziz::Master;

namespace {

using List = std::vector<int>;

}

TEST(CharacterGrowth, FollowsItsCurveAndIsRoundedDown)
{
    CharacterPromotionParamMaster curves;
    curves.SetRecords({{1, 1, 0}, {2, 2, 2}, {3, 3, 2}, {4, 3, 1.5f}, {5, 0, 1}});

    struct { int curve, level, value; } const cases[] = {
        {1, 1, 100}, {1, 40, 494}, {1, 80, 900}, {1, 81, 910},
        {2, 1, 100}, {2, 40, 294}, {2, 80, 900}, {2, 81, 920},
        {3, 1, 100}, {3, 40, 694}, {3, 80, 900}, {3, 81, 899},
        {4, 1, 100}, {4, 40, 611}, {4, 80, 900}, {4, 81, 0},
        {5, 40, 494}, {0, 40, 494}, {99, 40, 494}};

    for (auto const& [curve, level, value] : cases)
        EXPECT_EQ((CharacterRecord{.levelMax = 80, .promotionPatternId = curve}.PromoteLevel(level, 100, 900)), value)
            << "curve " << curve << ", level " << level;

    CharacterRecord pilot{.levelMax = 3, .promotionPatternId = 1, .hpMax = 11, .abnormalStatusMin = 5, .abnormalStatusMax = 5};
    EXPECT_EQ(pilot.PromoteLevel(2, -11, 0), -6);
    EXPECT_EQ(pilot.CalcBaseParameter(2).hp, 5);
    EXPECT_EQ(pilot.CalcBaseParameter(2).abnormalStastus, 0);
}

TEST(CharacterRecord, AnswersWithoutItsSideRows)
{
    CharacterNameMaster names;
    CharacterSpeechMaster speeches;
    CharacterStaminaMaster stamina;
    CharacterPromotionParamMaster curves;
    NationalityMaster nationalities;
    TextMaster texts;

    CharacterRecord pilot{.id = 1234, .levelMax = 80};
    EXPECT_EQ(pilot.Name(), "名前[1234]");
    EXPECT_EQ(pilot.AlbumName(), "図鑑名[1234]");
    EXPECT_EQ(pilot.Message(), "");
    EXPECT_EQ(pilot.stamina(), 0);
    EXPECT_EQ(pilot.CalcBaseParameter(1).hp, 0);
    EXPECT_EQ(pilot.nationalities(), List{0});
    EXPECT_TRUE(pilot.nationalityInfos().empty());
    EXPECT_FALSE(pilot.containSevenContinents(0));
}

TEST(CharacterRecord, KnowsWhetherItsBirthdayIsDisclosed)
{
    struct { std::string birthday; bool disclosed; } const cases[] = {
        {"1987-03-15", true}, {"1500-01-01", false}, {"1500-01-01T09:30:00", false}, {"", false}, {"soon", false}};

    for (auto const& [birthday, disclosed] : cases)
    {
        CharacterNameMaster names;
        names.SetRecords({{.id = 1, .birthDay = birthday}});
        EXPECT_EQ(CharacterRecord{.nameId = 1}.IsValideBirthday(), disclosed) << birthday;
    }
}

TEST(CharacterRecord, ListsItsTextsByPriority)
{
    TextMaster texts;
    texts.SetRecords({{.id = 1, .characterId = 7, .priority = 3}, {.id = 2, .characterId = 7}, {.id = 3, .characterId = 7, .priority = 1},
                      {.id = 4, .characterId = 7, .priority = 3}, {.id = 5, .characterId = 7, .priority = -1}, {.id = 6, .characterId = 8}});

    CharacterRecord pilot{.characterId = 7};
    EXPECT_EQ(Ids(pilot.VoiceList()), (List{3, 1, 4}));
    EXPECT_EQ(Ids(pilot.MonologList()), List{2});
}

TEST(CharacterMaster, FindsAPilotByItsNumberAndExactStage)
{
    CharacterMaster pilots;
    pilots.SetRecords({{.id = 17, .characterId = 5, .exceedLimitStage = 1}, {.id = 20, .characterId = 17, .exceedLimitStage = 2},
                       {.id = 21, .characterId = 17, .exceedLimitStage = 1}});

    EXPECT_EQ(CharacterMaster::GetById(17, 1)->id, 21);
    EXPECT_EQ(CharacterMaster::GetById(17, 9), nullptr);
    EXPECT_EQ(CharacterMaster::GetByRecordKey(17)->characterId, 5);
    EXPECT_EQ(Ids(CharacterMaster::GetByCharacterId(17)), (List{20, 21}));
}

TEST(Nationalities, CountTheFirstAlwaysAndSkipWhatTheTableLacks)
{
    NationalityMaster table;
    table.SetRecords({{.id = 12, .continent = 3}});

    CharacterRecord pilot;
    pilot.nationality1 = 12;
    pilot.nationality3 = 7;
    EXPECT_EQ(pilot.nationalities(), (List{12, 7}));
    EXPECT_EQ(pilot.continents(), List{3});
    EXPECT_TRUE(pilot.containNationality(7));
    EXPECT_TRUE(pilot.containNationality(0));
    EXPECT_FALSE(pilot.containNationality(5));
}

TEST(Experience, GivesTheLevelThatItHasReached)
{
    CharacterExpMaster pilots;
    PlayerExpMaster players;
    pilots.SetRecords({{1, 1, 1, 100, 0}, {2, 1, 2, 150, 100}, {3, 1, 3, 0, 250}, {4, 2, 5, 10, 10}});

    struct { int exp, level; } const cases[] = {{-1, 1}, {0, 1}, {99, 1}, {100, 2}, {249, 2}, {250, 3}, {9999, 3}};
    for (auto const& [exp, level] : cases)
    {
        EXPECT_EQ(CharacterExpMaster::GetLevelData(1, exp)->level, level) << exp;
        EXPECT_EQ(CharacterExpMaster::GetLevelData(99, exp)->level, level) << exp;
    }

    EXPECT_EQ(CharacterExpMaster::GetLevelData(2, 0)->level, 5);
    EXPECT_EQ(CharacterExpMaster::GetLevelDataByLevel(1, 2)->id, 2);
    EXPECT_EQ(CharacterExpMaster::GetLevelDataByLevel(1, 99)->id, 3);
    EXPECT_EQ(CharacterExpMaster::GetLevelDataByLevel(1, 0), nullptr);
    EXPECT_EQ(CharacterExpMaster::GetLevelDataByLevel(99, 1), nullptr);
    EXPECT_EQ(PlayerExpMaster::GetLevelData(5), nullptr);
}

TEST(Stamina, IsPricedByTheOrderOfTheRows)
{
    StaminaChargeRateMaster charge;
    EXPECT_THROW(StaminaChargeRateMaster::GetRate(1), std::out_of_range);
    charge.SetRecords({{3, 10}, {2, 8}, {1, 5}});
    for (auto const& [number, rate] : {std::pair(1, 10), {2, 8}, {3, 5}, {7, 5}})
        EXPECT_EQ(StaminaChargeRateMaster::GetRate(number), rate) << number;
    EXPECT_THROW(StaminaChargeRateMaster::GetRate(0), std::out_of_range);

    StaminaConsumptionRateMaster consumption;
    consumption.SetRecords({{1, 1, 1.5f}, {2, 3, 2.0f}});
    for (auto const& [number, rate] : {std::pair(0, 1.0f), {1, 1.5f}, {2, 1.5f}, {3, 2.0f}, {10, 2.0f}})
        EXPECT_EQ(StaminaConsumptionRateMaster::GetRate(number), rate) << number;
}

TEST(CharacterLimitBreak, CostsOnlyForTheStagesTwoToFive)
{
    CharacterExceedLimitMaterialMaster costs;
    costs.SetRecords({{.id = 1, .exceedLimitId = 4, .stage = 1}, {.id = 2, .exceedLimitId = 4, .stage = 2},
                      {.id = 3, .exceedLimitId = 4, .stage = 2}, {.id = 4, .exceedLimitId = 4, .stage = 6}});

    EXPECT_EQ(CharacterExceedLimitMaterialMaster::GetExceedLimit(4, 2)->id, 2);
    for (int stage : {-1, 0, 1, 3, 6})
        EXPECT_EQ(CharacterExceedLimitMaterialMaster::GetExceedLimit(4, stage), nullptr) << stage;
}
