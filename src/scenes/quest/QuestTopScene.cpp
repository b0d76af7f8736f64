#include "scenes/quest/QuestTopScene.h"

#include "api/Api.h"
#include "api/QuestApi.h"
#include "platform/content/Template.h"

namespace ziz {

Task<> QuestTopScene::Prepare(bool)
{
    co_await Api<QuestApi>().QuestInfo();
    co_await Api<QuestApi>().HiveInfo();
    Model().view = LoadTemplate<QuestTopView>("quest/Top", Object());
    Model().view->Open(Argument());
    // Who comes back from another screen begins at the main quest.
    Argument().firstOpenTab = QuestType::Main;
    Argument().vuverorTitleID = -1;
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
}

}
