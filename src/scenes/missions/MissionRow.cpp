#include "scenes/missions/MissionRow.h"

namespace ziz {

CONTENT_COMPONENT(MissionRow)

void MissionRow::OnWake()
{
    for (auto const& button : {backgroundButton, recieveBtn})
        button->onClick.Subscribe(*this, [this] { onReceive.Send(missionId); });
    moveBtn->onClick.Subscribe(*this, [this] { onMove.Send(missionId); });
}

Task<> MissionRow::Show(data::rt::Mission const& mission)
{
    auto const& master = mission.master;
    int const progress = mission.user->achievementValue;
    bool const isReceived = mission.isRecieved(), isWaiting = mission.isAchieved() && !isReceived;
    missionId = master.id;
    missionText->SetText(master.title);
    missionNumberText->SetText(fmt::format("{}/{}", progress, master.targetValue));
    fill->SetFillAmount(float(progress) / float(master.targetValue));

    auto const rewards = mission.Rewards();
    for (size_t i = 0; i < itemIcon.size(); ++i)
    {
        itemIcon[i]->SetActive(i < rewards.size());
        if (i < rewards.size())
            itemIcon[i]->Show(rewards[i]);
    }

    backgroundButton->SetInteractable(isWaiting);
    achievedObj->SetActive(isWaiting);
    recieveBtn->SetActive(isWaiting);
    recievedObj->SetActive(isReceived);
    moveBtn->SetActive(!mission.isAchieved() && master.sceneKind != MissionSceneKind::None);
    co_return;
}

}
