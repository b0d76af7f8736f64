#include "platform/Program.h"

#include "platform/Frame.h"
#include "platform/Http.h"
#include "platform/world/Camera.h"

#include <thread>

namespace platform {

namespace {

bool isEnding = false;
int frameRate = 60;

using FrameClock = std::chrono::steady_clock;

/// Whoever asks the server many things, one after another, needn't wait a frame for each, least of all where frames are late.
void AnswerUntil(FrameClock::time_point end)
{
    using std::chrono::milliseconds;
    auto const patience = std::max(end, FrameClock::now() + milliseconds(5));
    auto const left = [&] { return int(std::chrono::duration_cast<milliseconds>(patience - FrameClock::now()).count()); };
    while (left() > 0 && WaitForTransfers(left()))
        GetFrame().onTransfers.Send();
    std::this_thread::sleep_until(end);
}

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
    auto last = FrameClock::now();
    while (!isEnding)
    {
        auto const length = std::chrono::nanoseconds(1'000'000'000 / frameRate);
        AnswerUntil(last + length);
        auto now = FrameClock::now();
        bool const isLate = now - last > length * 5 / 4;
        RunFrame(std::chrono::duration<double>(now - std::exchange(last, now)).count(), window.TakeEvents());
        // Who can't keep up wins time: the picture is finished while the game goes on.
        isUnshown = isLate;
        if (!isLate)
            window.Present();
        if (Camera::Main())
            WorldFrame::Measure(std::chrono::duration<double>(FrameClock::now() - now).count(), 1.0 / frameRate);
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
