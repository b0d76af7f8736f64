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

}
