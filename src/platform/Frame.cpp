#include "platform/Frame.h"

#include "platform/SceneObject.h"

namespace platform {

Frame& GetFrame()
{
    static Frame frame;
    return frame;
}

void Frame::Run(double seconds)
{
    auto& clock = GetClock();
    auto& scheduler = Scheduler::Get();

    clock.Advance(seconds);
    scheduler.Advance(clock.delta, clock.unscaledDelta);

    onInput.Send();
    while (clock.TakeFixedStep())
    {
        onFixedStep.Send();
        Hooks::FixedStep();
    }
    onTransfers.Send();
    scheduler.Run(Step::Update);
    Hooks::Start();
    Hooks::Update();
    onUpdate.Send();
    scheduler.Run(Step::Routine);
    onAnimate.Send();
    Hooks::LateUpdate();
    onLayout.Send();
    onDraw.Send();
    scheduler.Run(Step::EndOfFrame);
    SceneTree::DestroyDoomed();
}

}
