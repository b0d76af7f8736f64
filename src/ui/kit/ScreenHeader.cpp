#include "ui/kit/ScreenHeader.h"

#include "app/backkey/BackKeyManager.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/HomeSceneArgument.h"

namespace ziz {

/// Layouts name it though no code does.
[[maybe_unused]] static auto const& type = ComponentTypeOf<ScreenHeader>();

void ScreenHeader::OnWake()
{
    back->Object().GetOrAdd<BackKeyButton>();
    back->onClick.Subscribe(*this, [this] { onBack.HasSubscribers() ? onBack.Send() : SceneManager::Instance().TransitionBack(); });
    home->onClick.Subscribe(*this, [this] { onHome.HasSubscribers() ? onHome.Send() : SceneManager::Open<HomeSceneArgument>(); });
    help->onClick.Subscribe(*this, [this] { onHelp.Send(); });
}

}
