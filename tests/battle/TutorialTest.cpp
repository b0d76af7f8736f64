#include "SampleContent.h"

#include "battle/Duel.h"

using namespace ziz;
using namespace ziz::Battle;
using platform::InputKind;
using enum TutorialState;

namespace {

/// What the tutorial needs a display for.
struct Display : BattleHud
{
    explicit Display(std::function<BattleContext&()> battle) : battle(std::move(battle)) {}
    void ShowTargetPoint(glm::vec3 place) override { battle().units->PosessedUnit()->NoticeTutorialGuidePoint(place); }
    void PlaySkillActivePopup(int unit) override { battle().tutorial.NoticeShowPopup(unit); }
    std::function<BattleContext&()> battle;
};

struct Tutorial : SampleContent
{
    Tutorial() { battle.units->IsAutoSkill = false; }

    /// Until the lesson has come; pages of help are read at once.
    void StepTo(TutorialState lesson)
    {
        for (int frame = 0; battle.tutorial.state != lesson && frame < 200 * 60; ++frame)
        {
            duel.Step();
            if (battle.tutorial.state == Attribute_06)
                battle.tutorial.state = FreeBattle2_07;
            if (battle.tutorial.state == ZurSkillAndExWeapon_08)
                battle.tutorial.state = FreeBattle3_09;
        }
        ASSERT_EQ(battle.tutorial.state, lesson);
    }

    void Touch(InputKind kind)
    {
        platform::InputEvent const event{.kind = kind, .position = {0, 60}};
        battle.input.Update({&event, 1}, 1000);
        duel.Step();
    }

    Duel duel{SampleSetup(900001, 1, QuestType::Tutorial), 1, std::make_shared<BattleHost>(), std::make_shared<Display>([this]() -> BattleContext& { return duel.Battle(); })};
    BattleContext& battle = duel.Battle();
};

}

TEST_F(Tutorial, LeadsThroughAllItsLessonsAndLetsTheBattleGoOn)
{
    battle.input.groundBelow = [](glm::vec2 point) { return glm::vec3(point.x, 0, point.y); };
    StepTo(ChangePilot_10);
    battle.units->ChangePlayCharacter(2);
    float const changed = duel.Time();
    StepTo(PilotSkill_11);
    EXPECT_LT(duel.Time() - changed, 1) << "as soon as he leads another unit";
    auto* unit = battle.units->PosessedUnit();

    // Called off, the lesson begins anew.
    unit->UseCharacterSkill();
    StepTo(SelectSkillRange_12);
    unit->SkillCancel();
    StepTo(PilotSkill_11);
    EXPECT_TRUE(battle.tutorial.IsPlayingTutorial());

    unit->UseCharacterSkill();
    StepTo(SelectSkillRange_12);
    Touch(InputKind::PointerDown);
    Touch(InputKind::PointerUp);
    for (int frame = 0; battle.tutorial.IsPlayingTutorial() && frame < 20 * 60; ++frame)
        duel.Step();
    EXPECT_FALSE(battle.tutorial.IsPlayingTutorial());
    EXPECT_EQ(duel.Run().status, data::rt::ResultStatus::Win);
}

TEST_F(Tutorial, ShowsExtendedWeaponsSoonAfterExplainingThem)
{
    StepTo(FreeBattle3_09);
    float const explained = duel.Time();
    while (battle.tutorial.state == FreeBattle3_09 && std::ranges::none_of(battle.units->ActiveUnits(), &PlayerUnit::IsEnableExpandWeapon))
        duel.Step();
    EXPECT_LT(duel.Time() - explained, 12) << "sooner than they usually cool down";
}
