#include "battle/hud/SkillPopup.h"

#include "battle/hud/OverHead.h"
#include "battle/hud/PilotPictures.h"

namespace ziz::Battle {

/// Where the sign of the led unit's weapon leaves its follow window free.
static constexpr glm::vec2 BesideWindow{138, 4};

CONTENT_COMPONENT(SkillPopup)
CONTENT_COMPONENT(SkillPopups)

void SkillPopup::Show(bool isAnew)
{
    if (Object().IsActiveSelf() && !isAnew)
        return;
    SetActive(true);
    PlayOut().EndWith(Token()).Forget();
}

Task<> SkillPopup::PlayOut()
{
    co_await animator->PlayToEnd("SkillActiveWingman");
    if (animator->NormalizedTime() >= 1)
        Hide();
}

void SkillPopups::OnShow()
{
    for (auto const* unit : battle->units->AllUnits())
    {
        if (unit->IsGate())
            continue;
        auto& skill = LoadTemplate<SkillPopup>("battle/SkillPopup", Object());
        auto& weapon = LoadTemplate<SkillPopup>("battle/WeaponPopup", Object());
        ShowPilot(*skill.pilotIcon, unit->Stats(), PilotPicture::IconM);
        skill.Hide();
        weapon.Hide();
        popups.push_back({unit, skill, weapon});
    }
}

SkillPopups::Popups* SkillPopups::Of(int unit)
{
    auto const found = std::ranges::find(popups, unit, [](Popups const& each) { return each.unit->UnitNumber(); });
    return found == popups.end() ? nullptr : &*found;
}

void SkillPopups::PlaySkillActivePopup(int unit)
{
    if (auto* shown = Of(unit))
        shown->skill->Show(false);
}

void SkillPopups::ShowExpandWeaponActivePopup(int unit)
{
    if (auto* shown = Of(unit))
        shown->weapon->Show(true);
}

void SkillPopups::OnLateUpdate()
{
    if (!battle)
        return;
    for (auto const& each : popups)
    {
        bool const isLed = each.unit->IsPosession();
        if (isLed)
            each.skill->Hide();
        auto const place = PointOf(OverHead(*each.unit));
        each.skill->Object().transform.rect->SetAnchoredPosition(place);
        each.weapon->Object().transform.rect->SetAnchoredPosition(isLed ? place + BesideWindow : place);
    }
}

}
