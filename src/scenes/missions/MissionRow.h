#pragma once

#include "data/runtime/MissionData.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/kit/ItemIcon.h"
#include "ui/list/ListCell.h"

namespace ziz {

class MissionRow : public ListCell<data::rt::Mission>
{
public:
    Task<> Show(data::rt::Mission const& mission) override;

    /// The one that it shows.
    Event<int> onReceive, onMove;

private:
    void OnWake() override;

    int missionId = 0;
    Ref<Text> missionText, missionNumberText;
    Ref<Image> fill;
    std::vector<Ref<ItemIcon>> itemIcon;
    Ref<Button> backgroundButton, recieveBtn, moveBtn;
    Ref<SceneObject> achievedObj, recievedObj;

    FIELDS(MissionRow, missionText, missionNumberText, fill, itemIcon, backgroundButton, recieveBtn, moveBtn, achievedObj, recievedObj)
};

}
