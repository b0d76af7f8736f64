#pragma once

#include "platform/content/Tween.h"
#include "scenes/home/HomeExpedition.h"
#include "scenes/home/HomeRaisingMoney.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// Slides in from the left: who is away on an expedition, who is back, and the money that has gathered.
class HomeSideMenu : public Component
{
public:
    /// Something waits in it.
    bool HasNews() const;
    void Toggle();
    /// Of the expeditions.
    int CountBack() const;

private:
    void OnWake() override;
    void OnUpdate() override;
    /// How far it has come in: 0 is out of sight.
    void Slide(float wanted);
    void ShowExpeditions();

    Task<> CollectAll();

    bool isOpen = false;
    Tween sliding;

    Ref<Button> touchBlock, closeButton, bulkButton;
    Ref<RectTransform> panel;
    Ref<HomeRaisingMoney> raisingMoney;
    Ref<RowList<HomeExpedition>> listHomeExpedition;

    FIELDS(HomeSideMenu, touchBlock, closeButton, bulkButton, panel, raisingMoney, listHomeExpedition)
};

}
