// The stages of a chapter on its map.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/ScreenContracts.h"
#include "app/scene/argument/StageSelectSceneArgument.h"
#include "scenes/quest/StageSelectView.h"

namespace ziz {

class StageSelectViewModel : public ViewModel, public StagePages
{
public:
    void OpenStage(QuestType, int stageId) override { view->OpenStage(stageId); }

    Ref<StageSelectView> view;
};

class StageSelectScene : public SceneBase<StageSelectSceneArgument, StageSelectViewModel>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool) override { Model().view->Enter(); }
};

}
