#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/VuverorSceneArgument.h"

namespace ziz {

/// A chapter of a side story.
class VuverorScene : public SceneBase<VuverorSceneArgument, ViewModel>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
