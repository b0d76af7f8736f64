#include "ui/GraphicGroup.h"

namespace ziz {

CONTENT_COMPONENT(GraphicGroup)

void GraphicGroup::OnLateUpdate()
{
    auto const wanted = GetColor() * Tint();
    if (std::exchange(given, wanted) == wanted)
        return;
    for (auto* graphic : Object().GetAllInChildren<Graphic>(true))
        if (graphic != this && std::ranges::find(ignoreTargets, &graphic->Object(), &Ref<SceneObject>::Get) == ignoreTargets.end())
            graphic->SetTint(wanted);
}

}
