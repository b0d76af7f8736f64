// The sign of a skill that fires by itself, under a shadow that goes as it gets ready.
#pragma once

#include "battle/units/UnitRoster.h"
#include "platform/content/Animator.h"
#include "platform/ui/Image.h"

namespace ziz::Battle {

class RechargeIcon : public Component
{
public:
    void SetPicture(std::string path);
    /// From 0 to 1. Nothing of it is seen while the skill runs.
    void SetShare(float share);
    void SetRunning(bool isRunning);

private:
    Ref<Image> icon, shadow;
    Ref<Animator> animator;
    std::string shown;
    bool isRunning = false;

    FIELDS(RechargeIcon, icon, shadow, animator)
};

/// Of all extended weapons of a unit: it shows the one that fires, or else the one that is nearest to it.
class WeaponsIcon : public RechargeIcon
{
public:
    /// A place without a weapon has no picture.
    void Show(std::vector<std::string> pictures);
    bool HasWeapons() const;
    void Update(std::span<UnitGauges::Weapon const> weapons);

private:
    std::vector<std::string> pictures;
};

}
