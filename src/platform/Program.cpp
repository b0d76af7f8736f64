#include "platform/Program.h"

#include "platform/Frame.h"
#include "platform/world/Camera.h"

#include <thread>

namespace platform {

namespace {

bool isEnding = false;
int frameRate = 60;

}

Program::Program(WindowOptions const& options) : window(options)
{
    isEnding = false;
}

void Program::Quit()
{
    isEnding = true;
}

bool Program::IsEnding()
{
    return isEnding;
}

void Program::SetFrameRate(int framesPerSecond)
{
    frameRate = std::max(1, framesPerSecond);
}

void Program::Run()
{
    using Clock = std::chrono::steady_clock;
    auto last = Clock::now();
    while (!isEnding)
    {
        auto const length = std::chrono::nanoseconds(1'000'000'000 / frameRate);
        std::this_thread::sleep_until(last + length);
        auto now = Clock::now();
        bool const isLate = now - last > length * 5 / 4;
        RunFrame(std::chrono::duration<double>(now - std::exchange(last, now)).count(), window.TakeEvents());
        // Who can't keep up wins time: the picture is finished while the game goes on.
        isUnshown = isLate;
        if (!isLate)
            window.Present();
        if (Camera::Main())
            WorldFrame::Measure(std::chrono::duration<double>(Clock::now() - now).count(), 1.0 / frameRate);
    }
}

void Program::RunFrame(double seconds, std::vector<InputEvent> input, bool isDrawn)
{
    auto& frame = GetFrame();
    for (auto const& event : input)
        if (event.kind == InputKind::Quit)
            isEnding = true;
    frame.input = std::move(input);
    frame.size = window.Size();
    frame.Run(seconds, isDrawn ? &renderer.Begin(frame.size) : nullptr);
    if (std::exchange(isUnshown, false))
        window.Present();
    if (isDrawn)
        renderer.End(world.Draw(frame.size) ? std::nullopt : std::optional(Black));
    OpenInputMethod();
}

void Program::OpenInputMethod()
{
    auto const& wanted = GetFrame().textInput;
    if (wanted == typingAt)
        return;
    typingAt = wanted;
    if (typingAt)
        window.StartTextInput(*typingAt);
    else
        window.StopTextInput();
}

}
