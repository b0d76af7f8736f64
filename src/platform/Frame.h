// What happens in a frame, and in which order.
#pragma once

#include "platform/Clock.h"
#include "platform/Event.h"
#include "platform/Geometry.h"
#include "platform/Input.h"

namespace platform {

class DrawList;

/// The steps of a frame that the rest of the platform fills.
struct Frame
{
    Event<> onInput;
    Event<> onFixedStep;   ///< before the objects' own fixed step: overlaps and their callbacks
    Event<> onTransfers;
    Event<> onWalk;        ///< agents move on
    Event<> onUpdate;      ///< the every-frame event
    Event<> onAnimate;
    Event<> onLayout;
    Event<DrawList&> onDraw;

    /// What the user did since the last frame. Whoever takes an event for itself may remove it.
    std::vector<InputEvent> input;
    /// The window's size in pixels.
    glm::ivec2 size{1280, 720};
    /// Where someone is typing: while there is such a place, the window sends text.
    std::optional<Rect> textInput;

    /// Without a list nothing is drawn.
    void Run(double seconds, DrawList* list = nullptr);
};

Frame& GetFrame();

}
