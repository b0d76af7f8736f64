// So much of something that pays: ingots, money, points, an item.
#pragma once

#include "data/runtime/ItemContainer.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz {

/// On `kit/Price`, `kit/Resource` or the `price` of a button, whose icon and amount it fills.
class PriceTag : public Component
{
public:
    /// Red when the player can't pay it.
    void Show(data::rt::ItemContainer const& price);
    /// What the player has of it.
    void ShowOwned(data::rt::ItemContainer const& price);

    bool hasCommas = false;  ///< as where goods are sold for money

private:
    void Show(data::rt::ItemContainer const& price, std::string text);

    Ref<Image> icon;
    Ref<Text> amount;

    FIELDS(PriceTag, icon, amount)
};

}
