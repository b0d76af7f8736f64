#include "scenes/organize/OrganizeScene.h"

#include "platform/content/Template.h"
#include "scenes/organize/RecordView.h"

namespace ziz {

Task<> OrganizeScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    if (Argument().timeAttackOrganizeInfo)
    {
        LoadTemplate<RecordView>("organize/Record", Object()).Prepare(Argument());
        co_return;
    }
    Model().Prepare(Argument());
    view = LoadTemplate<OrganizeView>("organize/Squad", Object());
    view->Prepare(Argument().fromScene);
}

Task<> OrganizeScene::Leave()
{
    if (Argument().onLeaveCallback)
        Argument().onLeaveCallback();
    co_return;
}

}
