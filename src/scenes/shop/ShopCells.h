// What the lists of the shop consist of.
#pragma once

#include "data/guide/ShopOffers.h"
#include "platform/ui/Button.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/Label.h"
#include "ui/kit/PriceTag.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// Something to buy. `shop/Product` stands upright and shows one thing, `shop/Banner` lies and shows all that a set holds.
class ShopCell : public Component
{
public:
    void Show(data::rt::ShopOffer const& shown);

    data::rt::ShopOffer offer;
    Event<> onWanted;

private:
    void OnWake() override;

    bool showsContents = false;  ///< else only where there is no picture
    Ref<Image> picture;
    Ref<RowList<ItemIcon>> items;
    Ref<Text> title, note;
    Ref<Label> limit, mark, timeLeft;
    Ref<Button> buyButton, barred;
    Ref<PriceTag> price;

    FIELDS(ShopCell, showsContents, picture, items, title, note, limit, mark, timeLeft, buyButton, barred, price)
};

/// A gift for all the ingots that the player has bought so far.
class ShopPresentCell : public Component
{
public:
    void Show(data::rt::ShopDiaPresent const& present);

    int id = 0;
    Ref<Button> receiveButton;

private:
    Ref<Text> number, title, itemName;
    Ref<ItemIcon> item;
    Ref<Button> received;

    FIELDS(ShopPresentCell, receiveButton, number, title, itemName, item, received)
};

}
