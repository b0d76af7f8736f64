#include "master/MasterDefinition.h"
#include "master/skill/AbnormalCondition.h"
#include "rules/UnitStatus.h"

#include <gtest/gtest.h>

namespace ziz::Battle {

TEST(UnitStatus, SumsUpWhatDependsOnNothing)
{
    using enum SkillParameterKind;
    auto const tables = Master::NewMasters();
    Master::CharacterPromotionParamMaster::Instance().SetRecords({{.id = 1}});
    Master::AttributeMaster::Instance().SetRecords({{.id = 1003, .attributeGroupId = 3}});
    Master::BaseSkillMaster::Instance().SetRecords({{.id = 1, .no = 1, .conditionKind = SkillConditionKind::Always, .effectId = 10},
                                                    {.id = 1, .no = 2, .conditionKind = SkillConditionKind::HpValue, .effectId = 11}});
    Master::AbnormalConditionMaster::Instance().SetRecords({{.id = 10, .no = 1, .paramId1 = FightingBuff, .value1_1 = 5},
                                                            {.id = 10, .no = 2, .paramId1 = AbnormalConditionTime, .value1_1 = 2, .value1_2 = 1},
                                                            {.id = 11, .no = 1, .paramId1 = ShootingBuff, .value1_1 = 50}});
    Master::PassiveSkillMaster::Instance().SetRecords({{.id = 1, .skillId = 1, .rank = 1, .level = 1, .baseSkillId = 1}});
    Master::CharacterMaster::Instance().SetRecords({{.id = 1, .characterId = 1001, .levelMax = 10, .exceedLimitStage = 1, .abnormalStatusMin = 30, .abnormalStatusMax = 30, .passiveSkillId = 1}});

    auto record = std::make_shared<UserCharacter>();
    record->characterId = 1001;
    data::rt::Unit unit{.character = std::make_shared<data::rt::Character>()};
    unit.character->Init(record);

    std::vector<std::string> shown;
    auto const status = StatusOf(unit);
    for (auto const& figure : status)
        if (figure.value != 0)
            shown.push_back(fmt::format("{} {}", figure.name, figure.StatusText()));
    EXPECT_EQ(status.size(), 35u);
    EXPECT_EQ(shown, std::vector<std::string>({"格闘 +5.00%", "状態異常値 30.00", "バフ効果時間 +2.00"}));

    Master::RandomPropertyRecord const fight{.id = 1, .parameterId = int(FightingBuff), .value1 = 12.5f};
    Master::RandomPropertyRecord const rust{.id = 2, .parameterId = int(AttributeChange), .value1 = 10, .value2 = 1003};
    shown.clear();
    for (auto const& figure : StatusOf({&fight, &fight, &rust}))
        if (figure.value != 0)
            shown.push_back(fmt::format("{} {}", figure.name, figure.PropertyText()));
    EXPECT_EQ(shown, std::vector<std::string>({"格闘 +25.0%", "腐食属性変換率 +10.0%"}));
}

}
