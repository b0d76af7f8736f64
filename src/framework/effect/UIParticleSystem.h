// Shows the effect that plays on its object as a part of a canvas, around the middle of its rectangle.
#pragma once

#include "platform/ui/Graphic.h"
#include "platform/world/render/Sprite3D.h"

namespace Modules {

class UIParticleSystem : public Graphic
{
public:
    UIParticleSystem() { SetTouchable(false); }

    float unit = 10;                 ///< of the canvas, for one of the effect

private:
    void Draw(DrawList& list, Rect const& area, Color const& shown) override;
    Sprite const& PictureOf(Sprite3D const& piece);

    std::map<std::string, std::shared_ptr<Sprite const>> pictures;

    FIELDS_AFTER(Graphic, UIParticleSystem, unit)
};

}
