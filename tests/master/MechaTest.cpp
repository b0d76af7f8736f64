#include "master/mecha/RandomProperty.h"
#include "master/mecha/Weapon.h"
#include "master/mecha/Zur.h"
#include "master/skill/ZurSkill.h"

#include <gtest/gtest.h>

using namespace ziz;
using namespace ziz::Master;

TEST(ZurMaster, ListsTheStagesOfAZurFromTheLowest)
{
    ZurMaster zurs;
    ZurSkillMaster skills;
    ZurSkillDescriptionMaster descriptions;
    zurs.SetRecords({{.id = 1, .zurId = 7, .exceedLimitStage = 3, .zurAgentMoveSpeed = 45.9f, .durable = 500, .reload = 9},
                     {.id = 2, .zurId = 7, .exceedLimitStage = 1, .zurSkillId = 30},
                     {.id = 3, .zurId = 7, .exceedLimitStage = 1},
                     {.id = 4, .zurId = 0, .exceedLimitStage = 1}});
    skills.SetRecords({{.id = 1, .skillId = 30, .rank = 1, .level = 1, .descriptionId = 5}});
    descriptions.SetRecords({{.id = 1, .descriptionId = 5, .rank = 1, .level = 1, .moivie = "beam"}});

    auto const* first = ZurMaster::GetById(7, 1);
    ASSERT_EQ(first->id, 2);
    EXPECT_EQ(ZurMaster::GetById(7, 2), nullptr);
    EXPECT_EQ(ZurMaster::GetById(0, 1), nullptr);
    EXPECT_EQ(first->exceedLimitStageMax(), 3);
    EXPECT_EQ(first->exceedLimitStageMaxParameters(), (std::array{500, 45, 9}));

    auto const stages = first->ExceedLimits();
    ASSERT_EQ(stages.size(), 3u);
    EXPECT_EQ(stages[0].movie, "beam");
    EXPECT_EQ(stages[2].mobility, 45.9f);
    EXPECT_EQ(first->exceedLimitMax().movie, "");
}

TEST(ZurRecord, AnswersWithoutItsSideRows)
{
    ZurMaster zurs;
    ZurNameMaster names;
    ZurStaminaMaster stamina;
    ZurWeaponSettingMaster settings;
    stamina.SetRecords({{.id = 1, .generation = 2, .rarity = Rarity::SR, .stamina = 6}});

    ZurRecord zur{.generation = 2, .rarity = Rarity::SSR};
    EXPECT_EQ(zur.Name(), "");
    EXPECT_EQ(zur.stamina(), 0);
    EXPECT_EQ(zur.exceedLimitStageMax(), 1);
    EXPECT_EQ(zur.exceedLimitStageMaxParameters(), (std::array{0, 0, 0}));
    EXPECT_EQ(ZurWeaponSettingMaster::GetByWeaponId(1, 2).holdType, data::rt::HoldType::Right);

    ZurModelRecord model{.effectColor = {1, 0.5f, 0, 1, 7}, .effectPosition = {0, 1.8f}};
    EXPECT_EQ(model.EffectColor(), glm::vec4(1, 0.5f, 0, 1));
    EXPECT_EQ(model.EffectPosition(), glm::vec3(0, 1.8f, 0));
}

TEST(Weapon, HasItsFirePowerRoundedHalfToEven)
{
    struct { int attack, capacity, attackRate, reload; float power; } const cases[] = {
        {100, 10, 5, 3, 167}, {5, 1, 1, 0, 2}, {7, 1, 1, 0, 4}, {100, 0, 5, 3, 0}, {100, 10, 0, 3, 0}, {100, 0, 0, 3, 0},
        {2'000'000'000, 1000, 1000, 0, 1e12f}};

    for (auto const& [attack, capacity, attackRate, reload, power] : cases)
        EXPECT_EQ(FirePower(attack, capacity, attackRate, reload), power) << attack << " " << capacity << " " << attackRate;
}

TEST(WeaponRecord, TakesItsAttackFromItsTable)
{
    WeaponAttackMaster attacks;
    attacks.SetRecords({{.id = 1, .attackId = 4, .level = 1, .attack = 30}, {.id = 2, .attackId = 4, .level = 1, .attack = 10},
                        {.id = 3, .attackId = 4, .level = 5, .attack = 20}, {.id = 4, .attackId = 9, .level = 1, .attack = 99}});

    WeaponRecord weapon{.levelMax = 5, .attackId = 4};
    EXPECT_EQ(weapon.attackMin(), 10);
    EXPECT_EQ(weapon.attackMax(), 30);
    EXPECT_EQ(weapon.getWeaponAttackTable(-1)->id, 1);
    EXPECT_EQ(weapon.getWeaponAttackTable(99)->id, 3);
    EXPECT_EQ(weapon.getWeaponAttackTable(2), nullptr);
    EXPECT_EQ(WeaponAttackMaster::GetByUserWeapon(4, 1, 10)->id, 2);
    EXPECT_EQ(WeaponAttackMaster::GetByUserWeapon(4, 1, 20), nullptr);

    EXPECT_EQ((WeaponRecord{.levelMax = 5, .attackId = 8}.attackMax()), 0);
}

TEST(WeaponRecord, ListsTheExtendedWeaponsThatThereAre)
{
    ExtendedWeaponMaster weapons;
    ExtendedWeaponDescriptionMaster descriptions;
    WeaponExtendedWeaponMaster table;
    weapons.SetRecords({{.id = 0}, {.id = 2}});
    table.SetRecords({{.id = 1, .extendedWeaponTableId = 3, .extendedWeaponId = 2}, {.id = 2, .extendedWeaponTableId = 3},
                      {.id = 3, .extendedWeaponTableId = 3, .extendedWeaponId = 8}, {.id = 4, .extendedWeaponId = 2}});

    auto const found = WeaponRecord{.extendedWeaponTableId = 3}.extendedWeapons();
    ASSERT_EQ(found.size(), 1u);
    EXPECT_EQ(found[0]->description(), "なし");
    EXPECT_TRUE(WeaponRecord().extendedWeapons().empty());
}

TEST(RandomProperty, IsOneWithoutEffectWhereThereIsNone)
{
    RandomPropertyMaster properties;
    RandomPropertykindMaster kinds;
    RandomPropertyDescriptionMaster descriptions;

    EXPECT_EQ(RandomPropertyMaster::GetById(0), RandomPropertyMaster::GetById(12));
    EXPECT_EQ(RandomPropertyMaster::GetById(0)->name(), "");
    EXPECT_EQ(RandomPropertyDescriptionMaster::GetById(0)->name, "なし");
    EXPECT_EQ(RandomPropertyDescriptionMaster::GetById(12), nullptr);
}

TEST(RandomProperty, IsSortedByThePositionOfItsKind)
{
    RandomPropertykindMaster kinds;
    RandomPropertyFilterMaster groups;
    kinds.SetRecords({{.id = 10, .kind = 1}, {.id = 20, .kind = 2}, {.id = 30, .kind = 1}, {.id = 40, .kind = 2}});
    groups.SetRecords({{.id = 5}, {.id = 3}, {.id = 9}});

    struct { int group, kind, position; } const cases[] = {{2, 40, 1}, {1, 30, 1}, {1, 40, -1}, {-1, -1, -1}};
    for (auto const& [group, kind, position] : cases)
        EXPECT_EQ(RandomPropertykindMaster::FindMinorIndex(group, kind), position) << group << " " << kind;
    EXPECT_EQ(RandomPropertyFilterMaster::FindMajorIndex(9), 2);
    EXPECT_EQ(RandomPropertyFilterMaster::FindMajorIndex(4), -1);
}
