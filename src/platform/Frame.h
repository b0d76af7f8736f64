// What happens in a frame, and in which order.
#pragma once

#include "platform/Clock.h"
#include "platform/Event.h"

namespace platform {

/// The steps of a frame that the rest of the platform fills.
struct Frame
{
    Event<> onInput;
    Event<> onFixedStep;   ///< before the objects' own fixed step: overlaps and their callbacks
    Event<> onTransfers;
    Event<> onUpdate;      ///< the every-frame event
    Event<> onAnimate;
    Event<> onLayout;
    Event<> onDraw;

    void Run(double seconds);
};

Frame& GetFrame();

}
