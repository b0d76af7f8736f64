#pragma once

#include "platform/ui/Graphic.h"

namespace ziz {

/// Draws nothing, and gives its colour to everything below it: what a button tints when it is pressed.
class GraphicGroup : public Graphic
{
public:
    std::vector<Ref<SceneObject>> ignoreTargets;

protected:
    void Draw(DrawList&, Rect const&, Color const&) override {}
    void OnLateUpdate() override;

private:
    Color given = White;

    FIELDS_AFTER(Graphic, GraphicGroup, ignoreTargets)
};

}
