#pragma once

#include "scenes/help/HelpView.h"

namespace ziz {

struct HelpSceneArgument : SceneArgumentOf<Scenes::Help>
{
    int helpId = 1;
};

/// Stands over the screen that opened it.
class HelpScene : public SceneBase<HelpSceneArgument, HelpViewModel>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
