#include "battle/hud/RechargeIcon.h"

#include "framework/assets/ExternalResources.h"

namespace ziz::Battle {

CONTENT_COMPONENT(RechargeIcon)
CONTENT_COMPONENT(WeaponsIcon)

void RechargeIcon::SetPicture(std::string path)
{
    if (std::exchange(shown, path) != path)
        ExternalResources::Show(icon, std::move(path)).Forget();
}

void RechargeIcon::SetShare(float share)
{
    shadow->SetFillAmount(1 - share);
    icon->SetColor(*ParseColor(share < 1 ? "sand" : "lamp"));
}

void RechargeIcon::SetRunning(bool wanted)
{
    if (std::exchange(isRunning, wanted) == wanted)
        return;
    shadow->SetEnabled(!isRunning);
    animator->Play(isRunning ? "ZurSkillActive" : "PilotIdle");
}

void WeaponsIcon::Show(std::vector<std::string> wanted) { pictures = std::move(wanted); }

bool WeaponsIcon::HasWeapons() const
{
    return std::ranges::any_of(pictures, [](auto const& picture) { return !picture.empty(); });
}

/// Of equals the last one, lest they take turns.
void WeaponsIcon::Update(std::span<UnitGauges::Weapon const> weapons)
{
    auto const nearness = [](auto const& weapon) { return weapon.isRunning ? 2 : weapon.share; };
    std::optional<size_t> nearest;
    for (size_t i = 0; i < std::min(weapons.size(), pictures.size()); ++i)
        if (!pictures[i].empty() && (!nearest || nearness(weapons[i]) >= nearness(weapons[*nearest])))
            nearest = i;
    if (!nearest)
        return;
    SetPicture(pictures[*nearest]);
    SetShare(weapons[*nearest].share);
    SetRunning(weapons[*nearest].isRunning);
}

}
