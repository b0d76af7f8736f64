#include "battle/hud/SkillButton.h"

#include "framework/sound/SoundManagement.h"
#include "platform/Clock.h"

namespace ziz::Battle {

CONTENT_COMPONENT(SkillButton)

void SkillButton::Show(BattleContext& shown, int number)
{
    battle = shown;
    unitNumber = number;
    button->onClick.Subscribe(*this, [this] { UseSkill(); });
}

void SkillButton::UseSkill()
{
    auto* unit = battle->units->FindActive(unitNumber);
    if (!unit || !battle->conditions.IsFighting() || battle->time.IsPausedFor(PauseReason::Avoidance) || !IsTutorialTurn(*unit))
        return;
    unit->UseCharacterSkill();
    if (battle->tutorial.IsPlayingTutorial() && unit->IsSkillRegionSelect())
        EndLesson();
}

/// The tutorial wants one tap on the led unit, when it teaches just that.
bool SkillButton::IsTutorialTurn(PlayerUnit const& unit) const
{
    if (!battle->tutorial.IsPlayingTutorial())
        return true;
    return battle->tutorial.state == TutorialState::PilotSkill_11 && unit.IsPosession() && !unit.IsSkillRegionSelect();
}

void SkillButton::EndLesson()
{
    battle->hud->MarkSkillButton(unitNumber, ButtonMark::None);
    battle->hud->FinishTutorialPilot();
}

// The swipe

void SkillButton::OnBeginDrag(PointerEvent&)
{
    if (CanSwipe())
        swipeBegan = GetClock().time;
}

bool SkillButton::CanSwipe() const
{
    bool const isTaught = battle->tutorial.state == TutorialState::ChangePilot_10;
    if (battle->setup.isIntroBattle && !battle->tutorial.HasPassed(TutorialState::FreeBattle3_09))
        return false;
    return battle->units->FindActive(unitNumber) && !battle->units->IsAnyoneSelectRegion() && (isTaught || !battle->time.IsPause());
}

/// No tap any more, however it ends.
void SkillButton::OnDrag(PointerEvent& event)
{
    if (std::abs(WayOf(event)) >= battle->tuning.skillButtonThresholdDistance / 2)
        event.clicked = nullptr;
}

void SkillButton::OnEndDrag(PointerEvent& event)
{
    auto const began = std::exchange(swipeBegan, {});
    if (!began || GetClock().time - *began >= battle->tuning.skillButtonThresholdTime)
        return;
    if (WayOf(event) >= battle->tuning.skillButtonThresholdDistance && CanChange())
        StartCharacterChange();
}

float SkillButton::WayOf(PointerEvent const& event) const
{
    auto const& rect = *Object().transform.rect;
    return rect.ToLocal(event.pressPosition).x - rect.ToLocal(event.position).x;
}

bool SkillButton::CanChange() const
{
    auto const* unit = battle->units->FindActive(unitNumber);
    if (!unit || unit->IsPosession() || battle->units->IsActivatedSkill() || battle->units->IsAnyoneSelectRegion() || battle->hud->IsPlayChangeCutIn())
        return false;
    return battle->tutorial.state != TutorialState::ChangePilot_10 || unit->Stats().characterId == BattleTutorialManager::TutorialPilotId;
}

void SkillButton::StartCharacterChange()
{
    battle->units->ChangePlayCharacter(unitNumber);
    if (battle->tutorial.state == TutorialState::ChangePilot_10)
        EndLesson();
    battle->effects.Sound({"se/battle/ui", "se_battle_ui_change"});
    if (auto const* led = battle->units->PosessedUnit())
        battle->hud->PlayChangeCutIn(led->UnitNumber());
}

}
