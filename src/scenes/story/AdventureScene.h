#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/AdventureSceneArgument.h"

namespace ziz {

/// Plays a story. For now each one ends as soon as it has begun.
class AdventureScene : public SceneBase<AdventureSceneArgument>
{
public:
    void Enter(bool isSceneBack) override;

private:
    Task<> Play();
    void Unload();
};

}
