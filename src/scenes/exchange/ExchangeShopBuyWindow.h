// How many times something is to be exchanged.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/guide/Exchange.h"
#include "ui/ZizSlider.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/Label.h"
#include "ui/kit/PriceTag.h"

namespace ziz {

/// Ok once the player has it, Fatal if it is no longer there.
class ExchangeShopBuyWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "exchange/Buy";
    static constexpr auto EventIsOver = "交換期限を過ぎています。";

    struct ResultData
    {
        std::vector<Goods> received;  ///< none where the window has told of it
    };
    ResultData result;

    void Prepare(data::rt::ExchangeOffer const& wanted);

protected:
    void OnPressed(WindowResult code) override;
    SEType ButtonSE(WindowResult code) const override;

private:
    data::rt::ItemContainer Total() const;
    void ShowPrice();
    Task<> Exchange();

    data::rt::ExchangeOffer offer;
    Ref<Text> titleText, description, haveNumText, buyNumText;
    Ref<Label> limitText;
    Ref<ItemIcon> item;
    Ref<ZizSlider> zizSlider;
    Ref<PriceTag> price;

    FIELDS(ExchangeShopBuyWindow, titleText, description, haveNumText, buyNumText, limitText, item, zizSlider, price)
};

}
