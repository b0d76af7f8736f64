// Money of the game for ingots.
#pragma once

#include "app/window/GeneralWindow.h"
#include "ui/ZizSlider.h"
#include "ui/kit/PriceTag.h"

namespace ziz {

/// Nobody gets any while the shop is closed, and is told so.
Task<> BuyMoney();

/// Ok once the player has it.
class MoneyWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "shop/Money";

    struct ResultData
    {
        int ingots = 0;
        int64_t money = 0, rate = 0;
    };
    ResultData result;

    void Prepare();

protected:
    void OnPressed(WindowResult code) override;

private:
    /// So many ingots can be spent before the player has all the money that he may have.
    int64_t Room() const;
    void ShowTotal();
    Task<> Buy();

    Ref<Text> textHaveDiaCount, textTotalMoney, textUseDiaCount, textChangedMoney;
    Ref<ZizSlider> zizSlider;
    Ref<PriceTag> price;

    FIELDS(MoneyWindow, textHaveDiaCount, textTotalMoney, textUseDiaCount, textChangedMoney, zizSlider, price)
};

}
