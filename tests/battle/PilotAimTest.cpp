#include "SampleContent.h"

#include "battle/Duel.h"
#include "battle/Regions.h"

using namespace ziz;
using namespace ziz::Battle;
using platform::InputKind;

namespace {

struct Screen : BattleHud
{
    bool IsCancelSkillReleasePos(int, glm::vec2) override { return isOverPanel; }
    bool PlayCharacterSkillCutIn(int, std::function<void()>) override
    {
        ++cutIns;
        return false;
    }
    bool isOverPanel = false;
    int cutIns = 0;
};

/// The led unit's pilot has waited for his skill, and the player has tapped his panel.
struct PilotAim : SampleContent
{
    PilotAim()
    {
        battle.units->IsAutoSkill = false;
        battle.input.groundBelow = [](glm::vec2 point) { return glm::vec3(point.x, 0, point.y); };
        while (!battle.units->PosessedUnit() || !battle.units->PosessedUnit()->CanUseCharacterSkill())
            duel.Step();
        unit = battle.units->PosessedUnit();
        unit->UseCharacterSkill();
    }

    void Touch(InputKind kind, glm::vec2 point)
    {
        platform::InputEvent const event{.kind = kind, .position = point};
        battle.input.Update({&event, 1}, 1000);
        duel.Step();
    }

    std::shared_ptr<Screen> screen = std::make_shared<Screen>();
    Duel duel{SetupAgainst(1, 5), 1, std::make_shared<BattleHost>(), screen};
    BattleContext& battle = duel.Battle();
    PlayerUnit* unit = nullptr;
};

}

TEST_F(PilotAim, StaysOpenUntilTheFingerLeavesTheField)
{
    for (int frame = 0; frame < 100; ++frame)
        duel.Step();
    EXPECT_TRUE(unit->IsSkillRegionSelect() && battle.time.IsSlow());
    Touch(InputKind::PointerDown, {40, 30});
    EXPECT_TRUE(unit->IsSkillRegionSelect());
    Touch(InputKind::PointerUp, {40, 30});
    EXPECT_EQ(screen->cutIns, 1);
    EXPECT_TRUE(unit->IsEnableCharacterSkill() && !unit->IsSkillRegionSelect() && !battle.time.IsSlow());
}

TEST_F(PilotAim, TakesNoTouchOnAButtonForItsPlaceUntilItComesToTheField)
{
    battle.input.isOverHud = [](glm::vec2 point) { return point.x > 900; };
    for (auto const kind : {InputKind::PointerDown, InputKind::PointerUp})
        Touch(kind, {950, 30});
    Touch(InputKind::PointerMove, {40, 30});  // a mouse without a button
    Touch(InputKind::PointerDown, {950, 30});
    EXPECT_TRUE(unit->IsSkillRegionSelect());
    EXPECT_EQ(screen->cutIns, 0);
    Touch(InputKind::PointerMove, {40, 30});
    Touch(InputKind::PointerUp, {40, 30});
    EXPECT_EQ(screen->cutIns, 1);
}

TEST_F(PilotAim, LooksWhereThePlayerShowedWhileItsSkillRuns)
{
    auto const place = unit->Position() + glm::vec3(60, 0, 5), looked = unit->Forward();
    Touch(InputKind::PointerDown, {place.x, place.z});
    EXPECT_EQ(unit->Forward(), looked) << "only the region turns before the skill begins";
    Touch(InputKind::PointerUp, {place.x, place.z});
    auto const shown = GroundWay(place - unit->Position());
    while (unit->IsEnableCharacterSkill())
    {
        EXPECT_GT(glm::dot(unit->Forward(), shown), 0.85f);
        duel.Step();
    }
}

TEST_F(PilotAim, EndsWithoutASkillIfThePlayerOrTheEnemyWantsItSo)
{
    std::function<void()> const ends[] = {
        [&] { unit->UseCharacterSkill(); },
        [&] {
            screen->isOverPanel = true;
            Touch(InputKind::PointerDown, {40, 30});
            Touch(InputKind::PointerUp, {40, 30});
        },
        [&] { unit->ApplyDamage({.KnockDownForce = 1000, .Direction = {0, 0, 1}, .ActualDamageValue = 1}); }};
    for (auto const& end : ends)
    {
        if (!unit->IsSkillRegionSelect())
            unit->UseCharacterSkill();
        ASSERT_TRUE(unit->IsSkillRegionSelect());
        end();
        EXPECT_FALSE(unit->IsSkillRegionSelect() || battle.time.IsSlow());
    }
    EXPECT_EQ(screen->cutIns, 0);
}
