#pragma once

#include "platform/ui/Button.h"
#include "platform/ui/Image.h"

namespace ziz {

/// Money gathers by itself, up to a limit, until the player collects it.
class HomeRaisingMoney : public Component
{
public:
    static bool IsFull();

private:
    void OnWake() override;
    void OnUpdate() override;
    Task<> Collect();

    Ref<Image> fill;
    Ref<Text> moneytext;
    Ref<SceneObject> moneyMax;
    Ref<Button> collectButton;

    FIELDS(HomeRaisingMoney, fill, moneytext, moneyMax, collectButton)
};

}
