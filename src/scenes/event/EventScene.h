// An event, with its stages.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/ScreenContracts.h"
#include "scenes/event/EventView.h"

namespace ziz {

class EventViewModel : public ViewModel, public StagePages
{
public:
    void OpenStage(QuestType, int stageId) override { view->OpenStage(stageId); }

    Ref<EventView> view;
};

class EventScene : public SceneBase<EventSceneArgument, EventViewModel>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> Leave() override;
};

}
