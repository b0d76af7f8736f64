#include "scenes/missions/MissionScene.h"

#include "api/Api.h"
#include "api/SyncApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/EventSceneArgument.h"
#include "data/local/UserUIData.h"
#include "framework/store/LocalDataModel.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"

namespace ziz {

/// Who comes back finds the tab that he left.
MissionType MissionScene::FirstKind(bool isSceneBack) const
{
    if (isSceneBack)
        return LocalDataModel::Get<LocalData::UserUIData>()->missionDisplayMode;
    return Argument().fromScene == Scenes::Event_Event ? MissionType::Event : Argument().missionType;
}

Task<> MissionScene::Prepare(bool isSceneBack)
{
    co_await Api<SyncApi>().MissionInfo();
    Object().GetOrAdd<Canvas>();
    view = LoadTemplate<MissionView>("missions/Missions", Object());
    view->header->onBack.Subscribe(*this, [this] { GoBack(); });
    view->Open(FirstKind(isSceneBack));
}

void MissionScene::GoBack()
{
    if (Argument().eventId == 0 || Argument().fromScene != Scenes::Event_Event)
        return SceneManager::Instance().TransitionBack();
    EventSceneArgument argument;
    argument.eventId = Argument().eventId;
    SceneManager::Open(std::move(argument), true);
}

}
