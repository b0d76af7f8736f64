#pragma once

#include "app/scene/argument/HelpSceneArgument.h"
#include "scenes/help/HelpView.h"

namespace ziz {

/// Stands over the screen that opened it.
class HelpScene : public SceneBase<HelpSceneArgument, HelpViewModel>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool isSceneBack) override;

private:
    /// Whoever opened it may wait for its end.
    void OnDestroy() override;
};

}
