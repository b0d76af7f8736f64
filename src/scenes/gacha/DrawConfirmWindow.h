#pragma once

#include "app/window/GeneralWindow.h"
#include "data/runtime/GachaData.h"
#include "ui/kit/Label.h"
#include "ui/kit/PriceTag.h"

namespace ziz {

/// What a draw costs and what the player will have left. Ok draws.
class DrawConfirmWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "gacha/Confirm";

    void Prepare(std::shared_ptr<data::rt::Gacha> gacha, int count);

private:
    Ref<Text> title, gachaName, payment, hasAmount, leftAmount;
    Ref<Label> promise, paymentNote;
    Ref<Image> picture, paymentIcon;
    Ref<SceneObject> bill, free;
    Ref<Button> yes;
    Ref<PriceTag> price;

    FIELDS(DrawConfirmWindow, title, gachaName, payment, hasAmount, leftAmount, promise, paymentNote, picture, paymentIcon, bill, free, yes, price)
};

}
