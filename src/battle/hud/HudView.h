// One concern of the HUD: a small view with its own tree under content/battle/.
#pragma once

#include "battle/BattleContext.h"

namespace ziz::Battle {

/// Overrides what it wants to hear of BattleHud. `battle/Hud.tree` names its tree, and nobody else needs to know of it.
class HudView : public Component, public BattleHud
{
public:
    void Attach(BattleContext& shown) { battle = shown; }
    void Show() { OnShow(); }

protected:
    /// Both sides are there, and the player will soon see them.
    virtual void OnShow() {}

    /// Where a place of the world appears, from the middle of this view. From behind the led unit, what is out of sight is at the sides.
    glm::vec2 PointOf(glm::vec3 place) const;
    /// The same for a sign that needs so much room above it: it stays lower as long as its place is in sight.
    glm::vec2 PointOf(glm::vec3 place, float room) const;
    /// One of the display's own sounds: `press` is se_battle_ui_press.
    void Hear(std::string_view sound) const;

    Ref<BattleContext> battle;
};

/// From now on the battle shows itself in the views of `battle/Hud.tree` below `parent`. It must be prepared.
void ShowHud(BattleContext& battle, SceneObject& parent);

}
