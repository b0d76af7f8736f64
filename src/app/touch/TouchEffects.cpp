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
        if (SystemModel::Instance().touchEffectEnable)
            for (auto const& event : GetFrame().input)
                Follow(event);
    });
}

/// Only the first finger has lights; a slow drag has none.
void TouchEffects::Follow(InputEvent const& event)
{
    constexpr float fastDrag = 8;
    if (event.pointer != 0)
        return;
    switch (event.kind)
    {
    case InputKind::PointerDown:
        isDown = true;
        Show(touch, event.position).Forget();
        break;
    case InputKind::PointerMove:
        if (isDown && glm::distance(event.position, last) > fastDrag)
            Show(drag, event.position).Forget();
        break;
    case InputKind::PointerUp:
    case InputKind::PointerCancel: isDown = false; break;
    default: return;
    }
    last = event.position;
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
