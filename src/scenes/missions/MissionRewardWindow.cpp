#include "scenes/missions/MissionRewardWindow.h"

#include "data/system/ServerConstants.h"

namespace ziz {

void MissionRewardWindow::Prepare(std::vector<Goods> const& rewards, bool isBulk)
{
    items->enter = &Motion::EnterReward;
    items->Show(rewards, [](ItemIcon& icon, Goods const& reward) { icon.Show(data::rt::ItemContainer(reward)); });
    limit->SetActive(isBulk);
    limit->SetText(fmt::format("※{}ミッション分が一括報酬受け取り上限になります。", ServerConstants::Instance().missionReceiveAllLimit));
}

}
