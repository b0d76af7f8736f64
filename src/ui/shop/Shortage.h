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

    /// Where only paid ingots count, free ones don't help.
    void Prepare(data::rt::ItemContainer price);

protected:
    void OnPressed(WindowResult code) override;

private:
    Ref<Text> caption, textDiaCount;

    FIELDS(IngotsShortWindow, caption, textDiaCount)
};

/// True if the player can pay. Else he is told what is missing and where it is to be had: money at once, ingots in the
/// shop, items on the ways to them. Who has bought money sees the price again, and decides anew.
Task<bool> CanPay(data::rt::ItemContainer price);
/// The same for a price of several things. All items that are missing are told at once, below `refusal`.
Task<bool> CanPayAll(std::vector<data::rt::ItemContainer> price, std::string refusal);

}
