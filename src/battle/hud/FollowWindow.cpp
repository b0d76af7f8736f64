#include "battle/hud/FollowWindow.h"

#include "battle/hud/OverHead.h"
#include "battle/hud/PilotPictures.h"

namespace ziz::Battle {

CONTENT_COMPONENT(FollowWindow)

void FollowWindow::OnShow()
{
    auto const* unit = battle->units->PosessedUnit();
    ChangeControlCharacterUI(unit ? unit->UnitNumber() : -1);
    if (unit)
        SetPilotFollowAmmoObject(unit->UnitNumber(), !unit->IsMelee());
}

void FollowWindow::ChangeControlCharacterUI(int unit)
{
    ledNumber = unit;
    window->SetActive(false);  // until the fight is on and it has found its place
    skill->SetActive(false);
    if (auto const* led = Led())
        ShowPilot(*pilotIcon, led->Stats(), PilotPicture::IconM);
}

void FollowWindow::OnLateUpdate()
{
    auto const* led = Led();
    if (!led)
        return;
    window->SetActive(battle->conditions.IsFighting());
    window->transform.rect->SetAnchoredPosition(PointOf(OverHead(*led)));
}

void FollowWindow::SetPilotFollowAmmoObject(int unit, bool isShown)
{
    if (!IsLed(unit))
        return;
    hasAmmo = isShown;
    ammo->SetActive(hasAmmo && !skill->IsActiveSelf());
    SetPilotFollowAmmoCount(unit, Led()->AmmoRemain());
}

void FollowWindow::SetPilotFollowAmmoCount(int unit, int count)
{
    if (IsLed(unit))
        AmmoText->SetText(fmt::to_string(count));
}

void FollowWindow::SetDamageAnim(int unit)
{
    if (IsLed(unit) && window->IsActive())
        panelAnimator->Play("PilotDamage");
}

// The ZUR's skill

void FollowWindow::PlaySkillActivePopup(int unit, bool, bool)
{
    if (IsLed(unit))
        ShowSkill().EndWith(Token()).Forget();
}

Task<> FollowWindow::ShowSkill()
{
    skill->SetActive(true);
    ammo->SetActive(false);
    if (battle->tutorial.IsPlayingTutorial() && battle->tutorial.state == TutorialState::FreeBattle2_07)
    {
        battle->tutorial.NoticeShowPopup(ledNumber);
        panelSkillAnimator->speed = 0;   // until the story about it has been told
    }
    co_await panelSkillAnimator->PlayToEnd("SkillActivePlayer");
    if (panelSkillAnimator->NormalizedTime() < 1)
        co_return;
    skill->SetActive(false);
    ammo->SetActive(hasAmmo);
}

void FollowWindow::StartSkillAnimation(int unit)
{
    if (IsLed(unit))
        panelSkillAnimator->speed = 1;
}

}
