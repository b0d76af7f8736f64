#include "scenes/quest/StageSelectScene.h"

#include "api/Api.h"
#include "api/SyncApi.h"
#include "platform/content/Template.h"

namespace ziz {

Task<> StageSelectScene::Prepare(bool)
{
    co_await Api<SyncApi>().QuestInfo();
    Model().view = LoadTemplate<StageSelectView>("quest/Stages", Object());
    Model().view->Open(Argument().chapterId, Argument().difficulty);
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
}

}
