#pragma once

#include "app/backkey/BackKeyManager.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/HomeSceneArgument.h"

namespace ziz {

/// Whatever a login has brought, and wherever the player looks at it from.
inline void LeadHomeByBackKey(Component& scene)
{
    BackKeyManager::Instance().SetHandler(scene, BackKeyOrder::Screen, [] {
        SceneManager::Open<HomeSceneArgument>();
        return true;
    });
}

}
