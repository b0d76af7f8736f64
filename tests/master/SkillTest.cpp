#include "master/skill/CharacterSkill.h"
#include "master/skill/PassiveSkill.h"
#include "master/skill/SkillProgram.h"
#include "master/skill/ZurSkill.h"

#include <gtest/gtest.h>

using namespace ziz;
using namespace ziz::Master;

namespace {

using Numbers = std::vector<int>;

template <class Rows, class Member>
Numbers Column(Rows const& rows, Member member)
{
    Numbers values;
    for (auto const* row : rows)
        values.push_back(row->*member);
    return values;
}

struct Node
{
    int no, parentNo, kind;
};

class BaseSkillTree : public testing::Test
{
protected:
    SkillEffect Effect(std::initializer_list<Node> nodes)
    {
        std::vector<BaseSkillRecord> records;
        for (auto const& node : nodes)
            records.push_back({.category = int(records.size()), .id = 9, .no = node.no, .parentNo = node.parentNo,
                               .conditionKind = SkillConditionKind(node.kind)});
        table.SetRecords(std::move(records));
        return SkillEffect(9, 1, 4);
    }

    static Numbers Nos(BaseSkillMaster::Rows const& rows) { return Column(rows, &BaseSkillRecord::no); }

    BaseSkillMaster table;
};

}

TEST_F(BaseSkillTree, LinksTheOperatorsBelowItsRoots)
{
    auto effect = Effect({{1, 0, 999}, {2, 1, 1}, {3, 1, 998}, {4, 3, 15}, {5, 3, 2}, {6, 2, 3}, {7, 0, 9}});

    EXPECT_EQ(effect.attackCountMax, 4);
    ASSERT_EQ(Nos(effect.conditions), (Numbers{1, 7}));
    auto const& children = effect.conditions[0]->children;
    ASSERT_EQ(Nos(children), (Numbers{2, 3}));
    EXPECT_TRUE(children[0]->children.empty());
    EXPECT_EQ(Nos(children[1]->children), (Numbers{4, 5}));
    EXPECT_TRUE(effect.conditions[1]->children.empty());
}

TEST_F(BaseSkillTree, LeavesOutARowThatIsItsOwnAncestor)
{
    auto sameNumber = Effect({{1, 0, 999}, {1, 1, 998}, {2, 1, 1}});
    ASSERT_EQ(Nos(sameNumber.conditions), (Numbers{1}));
    EXPECT_EQ(Nos(sameNumber.conditions[0]->children), (Numbers{1, 2}));
    EXPECT_EQ(Nos(sameNumber.conditions[0]->children[0]->children), (Numbers{2}));

    auto numberNone = Effect({{0, 0, 999}, {0, 0, 998}});
    ASSERT_EQ(Nos(numberNone.conditions), (Numbers{0, 0}));
    EXPECT_EQ(numberNone.conditions[0]->children, (BaseSkillMaster::Rows{numberNone.conditions[1]}));
    EXPECT_TRUE(numberNone.conditions[1]->children.empty());
}

TEST(SkillProgram, ServesEveryLevelFromTheRowOfLevelZero)
{
    SkillProgramMaster programs;
    programs.SetRecords({{.id = 1, .skillId = 5, .rank = 1}, {.id = 2, .skillId = 5, .rank = 1, .skillLevel = 3}});

    EXPECT_EQ(SkillProgramMaster::GetSkillData(5, 1, 3)->id, 2);
    EXPECT_EQ(SkillProgramMaster::GetSkillData(5, 1, 2)->id, 1);
    EXPECT_EQ(SkillProgramMaster::GetSkillData(5, 2, 3), nullptr);
}

TEST(SkillTables, FindTheRowsOfASkillEachInTheirWay)
{
    CharacterSkillMaster pilot;
    ZurSkillMaster zur;
    PassiveSkillMaster passive;
    pilot.SetRecords({{.id = 1, .skillId = 7, .rank = 2, .level = 1}, {.id = 2, .skillId = 7, .rank = 1, .level = 1}});
    zur.SetRecords({{.id = 1, .skillId = 7, .rank = 2, .level = 10}, {.id = 2, .skillId = 7, .rank = 1, .level = 10},
                    {.id = 3, .skillId = 7, .rank = 1, .level = 1}});
    passive.SetRecords({{.id = 1, .skillId = 7, .rank = 2, .level = 1}, {.id = 2, .skillId = 7, .rank = 1, .level = 1}});

    EXPECT_EQ(Column(CharacterSkillMaster::GetBySkillId(7), &CharacterSkillRecord::id), (Numbers{1, 2}));
    EXPECT_EQ(Column(ZurSkillMaster::GetBySkillId(7), &ZurSkillRecord::id), (Numbers{2, 1}));
    EXPECT_EQ(Column(PassiveSkillMaster::GetBySkillId(7), &PassiveSkillRecord::id), (Numbers{2, 1}));

    EXPECT_EQ(CharacterSkillMaster::GetBySkillId(7, 1, 0)->id, 2);
    EXPECT_EQ(CharacterSkillMaster::GetBySkillId(7, 1, 2), nullptr);
    EXPECT_EQ(CharacterSkillMaster::GetSkillRankMax(7), 2);
    EXPECT_EQ(CharacterSkillMaster::GetSkillRankMax(8), 0);
}

TEST(SkillTables, AnswerWithoutTheirSideRows)
{
    BaseSkillMaster baseSkills;
    SkillMinorKindMaster minorKinds;
    SkillMajorKindMaster majorKinds;
    ZurSkillNameMaster names;
    ZurSkillDescriptionMaster descriptions;
    ZurSkillStrengthenMaster costs;
    descriptions.SetRecords({{.id = 1, .descriptionId = 1, .rank = 3, .level = 1},
                             {.id = 2, .descriptionId = 1, .rank = 1, .level = 1}});

    ZurSkillRecord skill{.rank = 1, .level = 1, .descriptionId = 4, .attackCountMin_2 = 2,
                         .baseSkillId_2 = 12, .baseSkillId_3 = -1};
    EXPECT_EQ(skill.Name(), "");
    EXPECT_EQ(skill.MajorKind().id, 0);
    EXPECT_EQ(skill.Description(), nullptr);
    EXPECT_EQ(skill.GetStrengthen(1), nullptr);
    EXPECT_EQ(Column(ZurSkillDescriptionMaster::GetByDescriptionId(4), &SkillDescriptionRecord::id), (Numbers{2, 1}));

    auto effects = skill.Effects();
    ASSERT_EQ(effects.size(), 1u);
    EXPECT_EQ(effects[0].attackCountMin, 2);
    EXPECT_EQ(PassiveSkillRecord().Effects().size(), 1u);
}
