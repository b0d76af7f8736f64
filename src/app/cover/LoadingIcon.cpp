#include "app/cover/LoadingIcon.h"

#include "app/CanvasOrder.h"
#include "framework/application/BlockInput.h"
#include "platform/Clock.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"

namespace ziz {

using Modules::BlockInputManager;

/// Whose touches don't count for longer than a moment sees that something is being done for him.
static Task<> TurnForWhoWaits()
{
    constexpr double moment = 1;
    std::function<bool()> const isFree = [] { return !BlockInputManager::Instance().IsBlocking(); };
    std::function<bool()> const isLong = [&isFree, end = GetClock().unscaledTime + moment] { return isFree() || GetClock().unscaledTime >= end; };
    co_await Until(isLong);
    if (isFree())
        co_return;
    LoadingIconScope const icon;
    co_await Until(isFree);
}

void LoadingIconManager::OnCreate()
{
    auto& canvas = SceneTree::Persistent().Add("Loading icon").Add<Canvas>();
    canvas.sortingOrder = CanvasOrder::LoadingIcon;
    icon = canvas.Object();
    LoadTemplate("cover/Loading", *icon);
    icon->SetActive(false);

    auto& blocks = BlockInputManager::Instance();
    blocks.onUpdateStatus.Subscribe(blocks, [](bool isBlocked) {
        static Task<> waiting;
        if (isBlocked && waiting.IsDone())
            waiting = TurnForWhoWaits();
    });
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
