#include "platform/ui/Graphic.h"

namespace platform {

Graphic::Graphic()
{
    if (rect.graphic)
        throw std::logic_error(fmt::format("{} shows a graphic already: put another one on a child", Object().name));
    rect.graphic = this;
}

Graphic::~Graphic()
{
    rect.graphic = nullptr;
}

void Graphic::Show(DrawList& list, WidgetState const& state)
{
    Look const look{state, rect.rect, color * tint * Color(1, 1, 1, state.alpha)};
    if (look.color.a <= 0)
        return;
    if (repeats && !isStale && look == lastLook && list.Repeat(piece))
        return;

    isStale = false;
    lastLook = look;
    list.SetTransform(state.toPixels);
    list.SetResolution(state.resolution);
    list.SetCut(state.cut);
    list.SetGlowing(glows);
    list.Begin(piece);
    Draw(list, look.area, look.color);
    list.End(piece);
}

}
