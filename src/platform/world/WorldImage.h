// Shows on a canvas what a camera sees.
#pragma once

#include "platform/ui/Graphic.h"
#include "platform/world/Camera.h"

namespace platform {

class WorldImage : public Graphic
{
public:
    /// It gets a picture of its own to draw into, as large as this rectangle.
    Ref<Camera> camera;

private:
    void Draw(DrawList& list, Rect const& area, Color const& shown) override;

    FIELDS_AFTER(Graphic, WorldImage, camera)
};

}
