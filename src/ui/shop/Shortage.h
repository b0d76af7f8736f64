// What the player sees when he can't pay.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/runtime/ItemContainer.h"

namespace ziz {

/// Shows a way to the ingots that are missing: Ok if the player goes there.
class IngotsShortWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "shop/IngotsShort";

    void Prepare(int64_t needed);

protected:
    void OnPressed(WindowResult code) override;

private:
    Ref<Text> textDiaCount, missing;

    FIELDS(IngotsShortWindow, textDiaCount, missing)
};

/// True if the player can pay. Else he is told what is missing and where it is to be had: money at once, ingots in the shop.
Task<bool> CanPay(data::rt::ItemContainer price);

}
