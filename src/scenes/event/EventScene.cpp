#include "scenes/event/EventScene.h"

#include "api/Api.h"
#include "api/SyncApi.h"
#include "platform/content/Template.h"

namespace ziz {

Task<> EventScene::Prepare(bool isSceneBack)
{
    co_await Api<SyncApi>().EventInfo();
    co_await Api<SyncApi>().EventQuestInfo();
    Model().view = LoadTemplate<EventView>("event/Event", Object());
    Model().view->Open(Argument());
    if (Argument().onPrepareCallback && !isSceneBack)
        Argument().onPrepareCallback();
}

Task<> EventScene::Leave()
{
    Model().view->Remember(Argument());
    co_return;
}

}
