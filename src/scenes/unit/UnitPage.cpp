#include "scenes/unit/UnitPage.h"

#include "app/scene/SceneManager.h"

namespace ziz {

CONTENT_COMPONENT(UnitValue)

void UnitValue::Show(std::string name, int value)
{
    label->SetText(std::move(name));
    number->SetText(fmt::format("{}", value));
}

void ClosePage(SceneObject const& page, std::optional<Scenes> opener)
{
    auto& scenes = SceneManager::Instance();
    if (opener && scenes.IsSceneLoaded(*opener) && scenes.FindAppendSceneInstance(page))
        scenes.UnloadTransition(*opener, page);
    else
        scenes.TransitionBack();
}

}
