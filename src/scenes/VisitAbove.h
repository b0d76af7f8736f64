// Has the player look at another screen above the shown one.
#pragma once

#include "app/scene/SceneManager.h"

namespace ziz {

/// Ends when he comes back to the shown screen. Windows stand in front of all screens: close them before.
template <class TArgument>
Task<> VisitAbove(TArgument argument)
{
    Completion<> left;
    argument.fromScene = SceneManager::Instance().Current()->Identifier();
    argument.onLeaveCallback = [left] { left.Set(); };
    SceneManager::OpenAbove(std::move(argument));
    co_await left;
    co_await Until([] { return !SceneManager::Instance().IsTransition(); });
}

}
