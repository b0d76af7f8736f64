#include "platform/Frame.h"

#include "platform/SceneObject.h"

namespace platform {

Frame& GetFrame()
{
    static Frame frame;
    return frame;
}

void Frame::Run(double seconds, DrawList* list)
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
    onWalk.Send();
    scheduler.Run(Step::Update);
    Hooks::Start();
    Hooks::Update();
    onUpdate.Send();
    scheduler.Run(Step::Routine);
    onAnimate.Send();
    Hooks::LateUpdate();
    SceneTree::DestroyDoomed();
    onLayout.Send();
    if (list)
        onDraw.Send(*list);
    scheduler.Run(Step::EndOfFrame);
    SceneTree::DestroyDoomed();
    input.clear();
}

}
