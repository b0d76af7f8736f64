// A unit's panel as a button: a tap uses its pilot's skill, a quick swipe to the left takes its controls.
#pragma once

#include "battle/BattleContext.h"
#include "platform/ui/Button.h"

namespace ziz::Battle {

class SkillButton : public Component, public DragHandler
{
public:
    void Show(BattleContext& battle, int unitNumber);

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

private:
    void UseSkill();
    bool IsTutorialTurn(PlayerUnit const& unit) const;
    void EndLesson();
    bool CanSwipe() const;
    /// How far the finger is to the left of where it touched.
    float WayOf(PointerEvent const& event) const;
    bool CanChange() const;
    void StartCharacterChange();

    Ref<BattleContext> battle;
    Ref<Button> button;
    int unitNumber = 0;
    std::optional<double> swipeBegan;  ///< in game time, which stands still while the battle does

    FIELDS(SkillButton, button)
};

}
