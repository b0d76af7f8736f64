#pragma once

#include "master/text/LoginBonus.h"
#include "ui/kit/ItemIcon.h"

namespace ziz {

/// One day of a login bonus.
class LoginDay : public Component
{
public:
    void Show(Master::LoginBonusRewardRecord const& reward, bool isReceived, bool isToday);
    /// The stamp falls.
    void Stamp();

private:
    Ref<Text> dayText, amountText;
    Ref<ItemIcon> itemIcon;
    Ref<SceneObject> receivedObject, today;

    FIELDS(LoginDay, dayText, amountText, itemIcon, receivedObject, today)
};

}
