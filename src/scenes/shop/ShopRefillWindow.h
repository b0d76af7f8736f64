#pragma once

#include "app/window/GeneralWindow.h"
#include "ui/kit/PriceTag.h"

namespace ziz {

/// Other goods for money before the day is over. Ok once they are there.
class ShopRefillWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "shop/Refill";

    /// False if there are no more today.
    static bool IsPossible();

    void Prepare();

protected:
    void OnPressed(WindowResult code) override;

private:
    Task<> Refill();

    DateTime opened;
    Ref<Text> haveText, limitText;
    Ref<PriceTag> price;

    FIELDS(ShopRefillWindow, haveText, limitText, price)
};

}
