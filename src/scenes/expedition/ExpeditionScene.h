// The expeditions on which pilots can be sent.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/ExpeditionSceneArgument.h"
#include "scenes/expedition/ExpeditionRow.h"
#include "scenes/expedition/ExpeditionTeam.h"
#include "ui/kit/ScreenHeader.h"
#include "ui/list/RecyclingList.h"

namespace ziz {

class ExpeditionView : public Component
{
public:
    void Open(std::map<int, TeamIds> teams);

private:
    void OnUpdate() override;
    void Refresh();
    Task<> CallBack(Errand errand);
    Task<> ReceiveAll();

    Ref<RecyclingList> expeditions;
    Ref<ExpeditionTeam> team;
    Ref<Text> out;
    Ref<Button> receiveAll;
    Ref<SceneObject> nothing;

    FIELDS(ExpeditionView, expeditions, team, out, receiveAll, nothing)
};

class ExpeditionScene : public SceneBase<ExpeditionSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> Leave() override;
};

}
