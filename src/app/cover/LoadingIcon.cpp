#include "app/cover/LoadingIcon.h"

#include "app/CanvasOrder.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"

namespace ziz {

void LoadingIconManager::OnCreate()
{
    auto& canvas = SceneTree::Persistent().Add("Loading icon").Add<Canvas>();
    canvas.sortingOrder = CanvasOrder::LoadingIcon;
    icon = canvas.Object();
    LoadTemplate("cover/Loading", *icon);
    icon->SetActive(false);
}

void LoadingIconManager::Change(int by)
{
    holders += by;
    icon->SetActive(holders > 0);
}

void LoadingIconManager::ForceHide()
{
    ++generation;
    Change(-holders);
}

LoadingIconScope::LoadingIconScope() : generation(LoadingIconManager::Instance().generation)
{
    LoadingIconManager::Instance().Change(1);
}

LoadingIconScope::~LoadingIconScope()
{
    if (LoadingIconManager::Exists() && LoadingIconManager::Instance().generation == generation)
        LoadingIconManager::Instance().Change(-1);
}

}
