#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"
#include "master/MasterDefinition.h"
#include "master/skill/AbnormalCondition.h"
#include "rules/UnitStatus.h"

#include <gtest/gtest.h>

namespace ziz::Battle {

using enum SkillParameterKind;

struct UnitStatus : testing::Test
{
    UnitStatus()
    {
        UserData::CreateInstance();
        RuntimeData::CreateInstance();
        Master::AttributeMaster::Instance().SetRecords({{.id = 1001, .attributeGroupId = 1}, {.id = 1002, .attributeGroupId = 2},
                                                        {.id = 1003, .attributeGroupId = 3}, {.id = 1004, .attributeGroupId = 4}});
        Master::CharacterPromotionParamMaster::Instance().SetRecords({{.id = 1}});
    }
    ~UnitStatus() override
    {
        RuntimeData::DeleteInstance();
        UserData::DeleteInstance();
    }

    template <class View, class Record>
    static std::shared_ptr<View> Make(Record record)
    {
        auto view = std::make_shared<View>();
        view->Init(std::make_shared<Record>(std::move(record)));
        return view;
    }

    Master::Tables const tables = Master::NewMasters();
};

/// A pilot with his support, ZUR and weapon. Each passive skill has the effect of ten times its number, which always works.
TEST_F(UnitStatus, SumsUpWhatAUnitAlwaysHas)
{
    using Effect = Master::AbnormalConditionRecord;
    std::vector<Effect> effects;
    auto const add = [&](int id, SkillParameterKind kind, float value, float which = 0) {
        effects.push_back({.id = id, .no = int(effects.size()), .paramId1 = kind, .value1_1 = value, .value1_2 = which});
    };
    for (float value = 5; auto kind : {FightingBuff, ShootingBuff, HitBuff, AvoidanceBuff, AttackBuff, DefenseBuff, ApplyDamageBuff, CriticalBuff,
                                       CriticalHitRate, DamageBuff, DamageReduceBuff, AttackSpeedBuff})
        add(10, kind, value++);
    add(10, HPUp, 900);
    for (int element = 1; element <= 4; ++element)
    {
        add(20, AttributeChange, float(element), float(1000 + element));
        add(20, AttributeDamageBuff, float(element * 10), float(element));
    }
    for (float value = 21; auto kind : {SkillDamageBuff, PilotSkillDamageBuff, ZURSkillDamageBuff, ExWeaponDamageBuff, DoTDamageBuff,
                                        DoTDamageReduceBuff, AbnormalConditionGrantRateUp, MeleeAttackSpeedBuff})
        add(20, kind, value++);
    add(30, MultiLockonCount, 2);
    add(30, AbnormalConditionTime, 3, 1);
    add(30, AbnormalConditionTime, 4, 2);
    add(30, AbnormalConditionTime, 100, 3);
    add(40, ReloadBuff, -10);
    add(40, FightingBuff, 1.25f);
    add(99, FightingBuff, 1000);
    Master::AbnormalConditionMaster::Instance().SetRecords(effects);

    std::vector<Master::BaseSkillRecord> conditions;
    std::vector<Master::PassiveSkillRecord> skills;
    for (int id = 1; id <= 4; ++id)
    {
        conditions.push_back({.id = id, .no = 1, .conditionKind = SkillConditionKind::Always, .effectId = id * 10});
        conditions.push_back({.id = id, .no = 2, .conditionKind = SkillConditionKind::HpValue, .effectId = 99});
        skills.push_back({.id = id, .skillId = id, .rank = 1, .level = 1, .baseSkillId = id});
    }
    Master::BaseSkillMaster::Instance().SetRecords(conditions);
    Master::PassiveSkillMaster::Instance().SetRecords(skills);
    Master::RandomPropertyMaster::Instance().SetRecords({{.id = 1, .parameterId = int(FightingBuff), .value1 = 2},
                                                         {.id = 2, .parameterId = int(ShootingBuff), .value1 = 0.555f}});
    Master::CharacterMaster::Instance().SetRecords(
        {{.id = 1, .characterId = 1001, .levelMax = 10, .exceedLimitStage = 1, .abnormalStatusMin = 30, .abnormalStatusMax = 30, .passiveSkillId = 1, .exPassiveSkillId = 2},
         {.id = 2, .characterId = 2001, .levelMax = 10, .exceedLimitStage = 1, .passiveSkillId = 1, .exPassiveSkillId = 2}});
    Master::ZurMaster::Instance().SetRecords({{.id = 1, .zurId = 1000, .exceedLimitStage = 1, .reload = 12, .passiveSkillId_1 = 3, .passiveSkillId_2 = 4}});
    Master::WeaponMaster::Instance().SetRecords({{.id = 1001}});

    RuntimeData::Instance()->weapons = {Make<data::rt::Weapon>(UserWeapon{.id = 9, .weaponId = 1001, .randomPropertyId_1 = 2})};
    data::rt::Unit const unit{Make<data::rt::Character>(UserCharacter{.characterId = 1001}), Make<data::rt::Character>(UserCharacter{.characterId = 2001}),
                              Make<data::rt::ZUR>(UserZur{.zurId = 1000, .passiveSkillLv_1 = 1, .passiveSkillLv_2 = 1, .randomPropertyId_1 = 1, .userWeaponId = 9})};

    std::vector<std::string> shown;
    for (auto const& figure : StatusOf(unit))
        shown.push_back(fmt::format("{} {}", figure.name, figure.StatusText()));
    EXPECT_EQ(shown, std::vector<std::string>({
        "格闘 +8.25%", "射撃 +6.55%", "命中 +7.00%", "回避 +8.00%", "耐久 +900.00", "単発攻撃補正 +9.00%", "防御補正 +10.00%",
        "通常攻撃倍率 +11.00%", "クリティカル倍率 +12.00%", "クリティカル発生率 +13.00%", "ダメージ倍率 +14.00%", "ダメージ軽減倍率 +15.00%",
        "射撃速度補正 +16.00%", "状態異常値 30.00", "燃焼属性変換率 +1.00%", "燃焼属性ダメージ倍率 +10.00%", "電磁属性変換率 +2.00%",
        "電磁属性ダメージ倍率 +20.00%", "腐食属性変換率 +3.00%", "腐食属性ダメージ倍率 +30.00%", "切断属性変換率 +4.00%",
        "切断属性ダメージ倍率 +40.00%", "スキルダメージ倍率 +21.00%", "操縦士スキル倍率 +22.00%", "機体スキル倍率 +23.00%", "拡張兵装倍率 +24.00%",
        "DoTダメージ倍率 +25.00%", "DoT軽減倍率 +26.00%", "マルチロックオン上限 +2.00", "バフ効果時間 +3.00", "デバフ効果時間 +4.00",
        "状態異常付与確率 +27.00%", "リロード 12.00", "リロード補正 -10.00%", "近接攻撃速度補正 +28.00%"}));
}

TEST_F(UnitStatus, TellsOfRandomPropertiesAlone)
{
    Master::RandomPropertyRecord const fight{.id = 1, .parameterId = int(FightingBuff), .value1 = 12.5f};
    Master::RandomPropertyRecord const rust{.id = 2, .parameterId = int(AttributeChange), .value1 = 10, .value2 = 1003};
    std::vector<std::string> shown;
    for (auto const& figure : StatusOf({&fight, &fight, &rust}))
        if (figure.value != 0)
            shown.push_back(fmt::format("{} {}", figure.name, figure.PropertyText()));
    EXPECT_EQ(shown, std::vector<std::string>({"格闘 +25.0%", "腐食属性変換率 +10.0%"}));
}

}
