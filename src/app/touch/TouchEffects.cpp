#include "app/touch/TouchEffects.h"

#include "app/CanvasOrder.h"
#include "data/system/SystemModel.h"
#include "platform/Frame.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"

#include <glm/geometric.hpp>

namespace ziz {

void TouchEffects::OnCreate()
{
    auto& object = SceneTree::Persistent().Add("Touches");
    object.Add<Canvas>().sortingOrder = CanvasOrder::Touches;
    canvas = object;
    GetFrame().onInput.Subscribe(*this, [this] {
        if (!SystemModel::Instance().touchEffectEnable)
            return;
        for (auto const& event : GetFrame().input)
            Follow(event);
        FollowDrag();
    });
}

/// Only the first finger has lights.
void TouchEffects::Follow(InputEvent const& event)
{
    if (event.pointer != 0)
        return;
    switch (event.kind)
    {
    case InputKind::PointerDown:
        isDown = true;
        last = event.position;
        Show(touch, event.position).Forget();
        break;
    case InputKind::PointerMove: break;
    case InputKind::PointerUp:
    case InputKind::PointerCancel: isDown = false; break;
    default: return;
    }
    now = event.position;
}

/// A mouse moves many times in a frame, of which only the whole way counts. A slow drag has no lights.
void TouchEffects::FollowDrag()
{
    constexpr float fastDrag = 8;
    if (isDown && glm::distance(now, last) > fastDrag)
        Show(drag, now).Forget();
    last = now;
}

Task<> TouchEffects::Show(Kind& kind, glm::vec2 pixel)
{
    Ref<ParticlePlayer> light;
    if (kind.idle.empty())
        light = LoadTemplate<ParticlePlayer>(kind.layout, *canvas);
    else
    {
        light = kind.idle.front();
        kind.idle.pop_front();
    }
    light->Object().transform.rect->SetAnchoredPosition(canvas->Get<RectTransform>()->ToLocal(pixel));
    co_await light->Play();
    kind.idle.push_back(light);
}

}
