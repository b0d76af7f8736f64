#pragma once

#include "app/scene/argument/MissionSceneArgument.h"
#include "scenes/missions/MissionRow.h"
#include "ui/Tabs.h"
#include "ui/kit/ScreenHeader.h"
#include "ui/list/RecyclingList.h"

namespace ziz {

class MissionView : public Component
{
public:
    /// Who comes back finds the kind that he left.
    void Open(MissionType first, bool isSceneBack);

    Ref<ScreenHeader> header;

private:
    void OnUpdate() override;
    void ShowKind(MissionType wanted);
    void ShowMissions();
    void ShowBadges();

    /// Then the server tells how all missions are, even if it has refused.
    Task<> Receive(int missionId);
    Task<> ReceiveAll();

    MissionType kind = MissionType::Daily;

    Ref<TabToggleController> kinds;
    Ref<SceneObject> event;
    std::vector<Ref<SceneObject>> complete;  ///< on the tabs
    Ref<SceneObject> beginnerBanner, limitBase, completeObj;
    Ref<RecyclingList> missions;
    Ref<Text> missionNumClear, missionNumAll, time;
    Ref<Button> bulk;

    FIELDS(MissionView, header, kinds, event, complete, beginnerBanner, limitBase, completeObj, missions, missionNumClear, missionNumAll, time, bulk)
};

}
