// How many times something is to be exchanged.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/guide/Exchange.h"
#include "ui/ZizSlider.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/Label.h"
#include "ui/kit/PriceTag.h"

namespace ziz {

/// Ok once the player has it, Fatal if that isn't possible.
class ExchangeShopBuyWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "exchange/Buy";
    static constexpr auto EventIsOver = "交換期限を過ぎています。";
    static constexpr auto SaleIsOver = "この商品は購入可能期間外です。\n再度ログインして商品を更新してください。";

    struct ResultData
    {
        std::vector<Goods> received;
        std::string notice;  ///< instead of what was received
    };
    ResultData result;

    void Prepare(data::rt::ExchangeOffer const& wanted);

protected:
    void OnPressed(WindowResult code) override;
    SEType ButtonSE(WindowResult code) const override;

private:
    data::rt::ItemContainer Total() const;
    void ShowPrice();
    /// Why the player can't have it. Empty: he can.
    std::string Refusal() const;
    Task<> Exchange();

    data::rt::ExchangeOffer offer;
    Ref<Text> titleText, haveNumText, buyNumText;
    Ref<Label> limitText;
    Ref<ItemIcon> item;
    Ref<ZizSlider> zizSlider;
    Ref<PriceTag> price;

    FIELDS(ExchangeShopBuyWindow, titleText, haveNumText, buyNumText, limitText, item, zizSlider, price)
};

}
