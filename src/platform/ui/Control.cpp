#include "platform/ui/Control.h"

namespace platform {

Control::Control(glm::vec2 size) : Widget(size)
{
    rect.control = this;
}

Control::~Control()
{
    if (rect.control == this)
        rect.control = nullptr;
}

void Control::Dress()
{
    if (!std::exchange(isDressed, true))
        MakeLook();
}

void Control::Prepare(bool allowed)
{
    Dress();
    if (std::exchange(isAllowed, allowed) != allowed)
        OnAllowed();
}

}
