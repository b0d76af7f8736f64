#include "scenes/login_bonus/LoginDay.h"

namespace ziz {

CONTENT_COMPONENT(LoginDay)

void LoginDay::Show(Master::LoginBonusRewardRecord const& reward, bool isReceived, bool isToday)
{
    dayText->SetText(fmt::format("{:02}", reward.day));
    dayText->SetColor(*ParseColor(isToday ? "lamp" : "mist"));
    amountText->SetText("×" + fmt::to_string(reward.amount));
    itemIcon->Show({reward.itemType, reward.itemId, 1});
    receivedObject->SetActive(isReceived);
    today->SetActive(isToday);
}

void LoginDay::Stamp()
{
    constexpr float high = 2.6f, fall = 0.25f;
    receivedObject->SetActive(true);
    receivedObject->transform.localScale = glm::vec3(high);
    ScaleTo(*receivedObject, glm::vec3(1), fall, {.ease = Ease::InQuad});
}

}
