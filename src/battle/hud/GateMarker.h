// Floats over the gate of a defence battle, in its attribute's colour.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/Image.h"

namespace ziz::Battle {

/// Null where there is nothing to defend.
PlayerUnit* FindGate(UnitRoster const& units);

class GateMarker : public HudView
{
private:
    void OnShow() override;
    void OnLateUpdate() override;

    PlayerUnit const* gate = nullptr;
    Ref<SceneObject> defenseObj;
    Ref<Image> defenseImg;

    FIELDS(GateMarker, defenseObj, defenseImg)
};

}
