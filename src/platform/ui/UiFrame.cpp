#include "platform/ui/UiFrame.h"

#include "platform/Frame.h"
#include "platform/graphics/DrawList.h"
#include "platform/ui/CanvasWalk.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/UiInput.h"

namespace platform {

static void Draw(DrawList& list, std::span<SeenWidget const> widgets)
{
    list.PushClip(list.Clip());
    for (auto const& [rect, state] : widgets)
    {
        auto* graphic = rect->GetGraphic();
        if (!graphic || !graphic->IsEnabled() || state.alpha <= 0 || state.clip.IsEmpty())
            continue;
        if (list.Clip() != state.clip)
        {
            list.PopClip();
            list.PushClip(state.clip);
        }
        graphic->Show(list, state);
    }
    list.PopClip();
}

void RunUiInFrames()
{
    static std::span<SeenWidget const> widgets;
    static auto const subscriptions = std::tuple(
        GetFrame().onInput.Subscribe([] { UiInput::Get().Run(GetFrame().input); }),
        GetFrame().onLayout.Subscribe([] { widgets = CanvasWalk::Run(); }),
        GetFrame().onDraw.Subscribe([](DrawList& list) { Draw(list, widgets); }));
}

}
