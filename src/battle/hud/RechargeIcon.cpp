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

void WeaponsIcon::Show(std::vector<std::string> pictures)
{
    weapons.clear();
    for (auto& picture : pictures)
        weapons.push_back({std::move(picture)});
    if (HasWeapons())
        SetPicture(std::ranges::find_if(weapons, IsThere)->picture);
}

bool WeaponsIcon::HasWeapons() const { return std::ranges::any_of(weapons, IsThere); }

void WeaponsIcon::SetShare(int index, float share)
{
    if (size_t(index) >= weapons.size() || !IsThere(weapons[size_t(index)]))
        return;
    weapons[size_t(index)].share = share;
    if (IsRunning() || share < std::ranges::max(weapons, {}, &Weapon::share).share)
        return;
    SetPicture(weapons[size_t(index)].picture);
    RechargeIcon::SetShare(share);
}

void WeaponsIcon::SetRunning(int index, bool wanted)
{
    if (size_t(index) >= weapons.size())
        return;
    auto& weapon = weapons[size_t(index)];
    weapon.isRunning = wanted;
    if (wanted)
    {
        weapon.share = 0;
        SetPicture(weapon.picture);
    }
    RechargeIcon::SetRunning(std::ranges::any_of(weapons, &Weapon::isRunning));
}

}
