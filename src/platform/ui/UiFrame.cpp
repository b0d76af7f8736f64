#include "platform/ui/UiFrame.h"

#include "platform/Frame.h"
#include "platform/graphics/DrawList.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/CanvasWalk.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/UiInput.h"

namespace platform {

void UiFrame::Join()
{
    static auto const subscriptions = std::tuple(
        GetFrame().onInput.Subscribe([] { UiInput::Get().Run(GetFrame().input); }),
        GetFrame().onLayout.Subscribe([] { Arrange(); }),
        GetFrame().onDraw.Subscribe([](DrawList& list) { Draw(list); }));
}

void UiFrame::Arrange()
{
    for (auto* canvas : Canvas::Layers())
        if (canvas->IsRoot())
            Layout().Settle({&canvas->rect, {}, true});
}

void UiFrame::Draw(DrawList& list)
{
    list.PushClip(list.Clip());
    CanvasWalk::Run([&](RectTransform& rect, WidgetState const& state) {
        auto* graphic = rect.GetGraphic();
        if (!graphic || !graphic->IsEnabled() || state.alpha <= 0 || state.clip.IsEmpty())
            return;
        if (list.Clip() != state.clip)
        {
            list.PopClip();
            list.PushClip(state.clip);
        }
        list.SetTransform(state.toPixels);
        list.SetResolution(state.resolution);
        graphic->Draw(list, rect.LocalRect(), graphic->GetColor() * graphic->Tint() * Color(1, 1, 1, state.alpha));
    });
    list.PopClip();
}

}
