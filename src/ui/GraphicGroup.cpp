#include "ui/GraphicGroup.h"

namespace ziz {

CONTENT_COMPONENT(GraphicGroup)

void GraphicGroup::OnLateUpdate()
{
    auto const wanted = GetColor() * Tint();
    if (std::exchange(given, wanted) == wanted && wanted == White)
        return;  // else what has come since is tinted, too
    for (auto* graphic : Object().GetAllInChildren<Graphic>(true))
        if (graphic != this && std::ranges::find(ignoreTargets, &graphic->Object(), &Ref<SceneObject>::Get) == ignoreTargets.end())
            graphic->SetTint(wanted);
}

}
