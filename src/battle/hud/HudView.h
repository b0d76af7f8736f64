// One concern of the HUD: a small view with its own tree under content/battle/.
#pragma once

#include "battle/BattleContext.h"

namespace ziz::Battle {

/// Overrides what it wants to hear of BattleHud. `battle/Hud.tree` names its tree, and nobody else needs to know of it.
class HudView : public Component, public BattleHud
{
public:
    /// Both sides are there, and the player will soon see them.
    void Show(BattleContext& shown)
    {
        battle = shown;
        OnShow();
    }

    /// Shows the cut-ins of pilots' skills, and reports their ends.
    virtual bool HasSkillCutIns() const { return false; }

protected:
    virtual void OnShow() {}

    Ref<BattleContext> battle;
};

/// From now on the battle shows itself in the views of `battle/Hud.tree` below `parent`. It must be prepared.
void ShowHud(BattleContext& battle, SceneObject& parent);

}
