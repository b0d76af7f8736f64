// The program's window and its loop: one frame after the other until someone ends it.
#pragma once

#include "platform/graphics/Renderer.h"
#include "platform/graphics/Window.h"
#include "platform/world/WorldFrame.h"

namespace platform {

class Program
{
public:
    explicit Program(WindowOptions const& options);

    /// Frames as fast as the frame rate asks for.
    void Run();
    /// One frame of so many seconds. Drawing is left out where no one looks.
    void RunFrame(double seconds, std::vector<InputEvent> input, bool isDrawn = true);
    Bitmap Screenshot() const { return renderer.Screenshot(); }

    Window& GetWindow() { return window; }

    /// Ends the loop after this frame.
    static void Quit();
    static bool IsEnding();

    static void SetFrameRate(int framesPerSecond);

private:
    void OpenInputMethod();

    Window window;
    Renderer renderer;
    WorldFrame world;
    std::optional<Rect> typingAt;
    bool isUnshown = false;          ///< a frame is drawn and waits to be shown until the next one is thought out
};

}
