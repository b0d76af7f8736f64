// Where the player chooses what to play.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/ScreenContracts.h"
#include "scenes/quest/QuestTopView.h"

namespace ziz {

class QuestTopViewModel : public ViewModel, public StagePages
{
public:
    void OpenStage(QuestType type, int stageId) override { view->OpenStage(type, stageId); }

    Ref<QuestTopView> view;
};

class QuestTopScene : public SceneBase<QuestTopSceneArgument, QuestTopViewModel>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool) override { Model().view->Enter(); }
};

}
