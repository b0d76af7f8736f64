#pragma once

#include "scenes/shop/ShopCells.h"

namespace ziz {

/// The presents for bought ingots, without the shop around them: `LoadTemplate<ShopDiamondBenefits>("shop/Benefits", parent)`.
class ShopDiamondBenefits : public Component
{
public:
    void Show();
    /// Receives the first one that is ready.
    Task<> ReceiveNext();

    /// 0 if none is.
    static int FirstReady();

private:
    Task<> Receive(int presentId);

    Ref<RowList<ShopPresentCell>> presents;

    FIELDS(ShopDiamondBenefits, presents)
};

}
