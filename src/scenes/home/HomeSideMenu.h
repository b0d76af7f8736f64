#pragma once

#include "scenes/home/HomeExpedition.h"
#include "scenes/home/HomeRaisingMoney.h"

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
    Task<> Slide();
    void ShowExpeditions();

    Task<> CollectAll();
    Task<> Collect(int64_t userExpeditionId);

    bool isOpen = false, isSliding = false, isCollecting = false;

    Ref<Button> touchBlock, closeButton, bulkButton;
    Ref<RectTransform> panel;
    Ref<HomeRaisingMoney> raisingMoney;
    std::vector<Ref<HomeExpedition>> listHomeExpedition;

    FIELDS(HomeSideMenu, touchBlock, closeButton, bulkButton, panel, raisingMoney, listHomeExpedition)
};

}
