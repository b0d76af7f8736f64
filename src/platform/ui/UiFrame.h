// The user interface's part of a frame: input, layout, drawing.
#pragma once

#include "Common.h"

namespace platform {

class DrawList;

class UiFrame
{
public:
    /// From the first canvas on, frames care for the user interface.
    static void Join();

    /// Brings everything in its place.
    static void Arrange();

private:
    static void Draw(DrawList& list);
};

}
