#include "scenes/missions/MissionScene.h"

#include "api/Api.h"
#include "api/SyncApi.h"
#include "app/scene/Ways.h"
#include "platform/content/Template.h"

namespace ziz {

Task<> MissionScene::Prepare(bool isSceneBack)
{
    co_await Api<SyncApi>().MissionInfo();
    view = LoadTemplate<MissionView>("missions/Missions", Object());
    view->header->onBack.Subscribe(*this, [this] { GoBack(); });
    view->Open(Argument().fromScene == Scenes::Event_Event ? MissionType::Event : Argument().missionType, isSceneBack);
}

void MissionScene::GoBack()
{
    if (Argument().eventId == 0 || Argument().fromScene != Scenes::Event_Event)
        return Ways::Back();
    Ways::Event(Argument().eventId, false);
}

}
