// Whether the player wants what he touched in the shop, and how many of it.
#pragma once

#include "app/window/GeneralWindow.h"
#include "platform/ui/Toggle.h"
#include "scenes/shop/ShopPurchase.h"
#include "ui/ZizSlider.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/Label.h"
#include "ui/kit/PriceTag.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// One of the things in a set.
class ShopContent : public Component
{
public:
    void Show(std::string name, data::rt::ItemContainer const& thing);

private:
    Ref<ItemIcon> item;
    Ref<Text> productName, productValue;

    FIELDS(ShopContent, item, productName, productValue)
};

/// Sets show what is in them, single goods how many the player will have, and passes their terms. Ok once the player has it.
class ShopBuyWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "shop/Buy";

    ShopPurchase result;

    void Prepare(data::rt::ShopOffer wanted);

protected:
    void OnPressed(WindowResult code) override;

private:
    void ShowContents();
    void ShowGoods();
    void ShowTerms();
    void ShowTotal();
    Task<> ReadTerms();
    Task<> TellShortage();
    Task<> Buy();
    int Count() const { return offer.adds > 0 ? zizSlider->SliderValue() : 1; }
    data::rt::ItemContainer Total() const;

    data::rt::ShopOffer offer;
    bool hasReadTerms = false;

    Ref<Text> title, note;
    Ref<SceneObject> set, goods, growth, pass, ownedRow;
    Ref<Image> itemImage, goodsImage, passImage;
    Ref<RowList<ShopContent>> contents;
    Ref<PriceTag> owned;

    Ref<ItemIcon> goodsItem;
    Ref<Text> heldCaption, beforeText, extNumText, afterText, buyNumText;
    Ref<Label> limitText;
    Ref<ZizSlider> zizSlider;

    Ref<Text> benefitsText, attentionText;
    Ref<Button> serviceLinkButton, purchaseButton;
    Ref<Toggle> checkBox;
    Ref<PriceTag> price;

    FIELDS(ShopBuyWindow, title, note, set, goods, growth, pass, itemImage, goodsImage, passImage, contents, ownedRow, owned,
           goodsItem, heldCaption, beforeText, extNumText, afterText, buyNumText, limitText, zizSlider, benefitsText, attentionText, serviceLinkButton, purchaseButton,
           checkBox, price)
};

}
