#include "battle/hud/FollowWindow.h"

#include "battle/hud/OverHead.h"
#include "battle/hud/PilotPictures.h"

namespace ziz::Battle {

CONTENT_COMPONENT(FollowWindow)

void FollowWindow::OnLateUpdate()
{
    if (!battle)
        return;
    if (auto const* unit = battle->units->PosessedUnit(); led != unit)
        Take(unit);
    bool const isWipedOut = battle->conditions.IsGameEnd() && battle->units->ActiveUnits().empty();
    window->SetActive(led && battle->conditions.IsGameStart() && !isWipedOut);
    if (!window->IsActiveSelf())
        return;
    constexpr float Room = 380;  // for the led unit's states and their names, below the target's gauge
    window->transform.rect->SetAnchoredPosition(PointOf(OverHead(*led), Room));
    ShowAmmo();
}

/// Also by what its barrier takes.
void FollowWindow::PopDamage(IDamageApplicable const& struck, DamageResult const& hit, bool)
{
    if (&struck == led && window->IsActiveSelf() && hit.ActualDamageValue + hit.ActualBarrierDamageValue > 0)
        panelAnimator->Play("PilotDamage");
}

void FollowWindow::Take(PlayerUnit const* unit)
{
    led = unit;
    skill->SetActive(false);
    if (led)
        ShowPilot(*pilotIcon, led->Stats(), PilotPicture::IconM);
}

void FollowWindow::ShowAmmo()
{
    ammo->SetActive(!led->IsMelee() && !skill->IsActiveSelf());
    AmmoText->SetText(fmt::to_string(led->AmmoRemain()));
}

// The ZUR's skill

void FollowWindow::PlaySkillActivePopup(int unit)
{
    if (IsLed(unit))
        ShowSkill().EndWith(Token()).Forget();
}

Task<> FollowWindow::ShowSkill()
{
    skill->SetActive(true);
    if (battle->tutorial.IsPlayingTutorial() && battle->tutorial.state == TutorialState::FreeBattle2_07)
    {
        battle->tutorial.NoticeShowPopup(led->UnitNumber());
        panelSkillAnimator->speed = 0;   // until the story about it has been told
    }
    co_await panelSkillAnimator->PlayToEnd("SkillActivePlayer");
    if (panelSkillAnimator->NormalizedTime() >= 1)
        skill->SetActive(false);
}

void FollowWindow::StartSkillAnimation(int unit)
{
    if (IsLed(unit))
        panelSkillAnimator->speed = 1;
}

}
