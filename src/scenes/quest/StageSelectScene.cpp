#include "scenes/quest/StageSelectScene.h"

#include "api/Api.h"
#include "api/SyncApi.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"

namespace ziz {

Task<> StageSelectScene::Prepare(bool)
{
    co_await Api<SyncApi>().QuestInfo();
    Object().GetOrAdd<Canvas>();
    Model().view = LoadTemplate<StageSelectView>("quest/Stages", Object());
    Model().view->Open(Argument().chapterId, Argument().difficulty);
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
}

}
