// A small plate over a unit of which a skill or an extended weapon fires. It goes by itself.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/content/Animator.h"
#include "platform/ui/Image.h"

namespace ziz::Battle {

class SkillPopup : public Component
{
public:
    /// From the beginning, or on if it shows already.
    void Show(bool isAnew);
    void Hide() { SetActive(false); }

    Ref<Image> pilotIcon;

private:
    Task<> PlayOut();

    Ref<Animator> animator;

    FIELDS(SkillPopup, pilotIcon, animator)
};

/// For comrades; the led unit has its follow window.
class SkillPopups : public HudView
{
public:
    void PlaySkillActivePopup(int unit) override;
    void ShowExpandWeaponActivePopup(int unit) override;

private:
    struct Popups
    {
        PlayerUnit const* unit;
        Ref<SkillPopup> skill, weapon;
    };

    void OnShow() override;
    void OnLateUpdate() override;
    Popups* Of(int unit);

    std::vector<Popups> popups;
};

}
