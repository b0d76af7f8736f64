#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/TitleSceneArgument.h"
#include "platform/ui/Button.h"

namespace ziz {

class TitleScene : public SceneBase<TitleSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool isSceneBack) override;

private:
    void MakeView();
    /// Else only the place is seen: stories are told there.
    void ShowFront(bool isShown);
    Task<> Start();
    Task<> FinishFirstBattle();

    Ref<SceneObject> view;
    Ref<Button> startButton;  ///< away while the player is logged in
};

}
