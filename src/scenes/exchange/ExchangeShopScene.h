// One exchange shop: goods for points, for fragments, or for what an event brings in.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/ExchangeShopSceneArgument.h"
#include "data/guide/Exchange.h"
#include "platform/ui/ScrollRect.h"
#include "platform/ui/Toggle.h"
#include "ui/ShopKeeper.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/PriceTag.h"
#include "ui/kit/RowList.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

class ExchangeItem : public Component
{
public:
    void Show(data::rt::ExchangeOffer const& shown);

    data::rt::ExchangeOffer offer;
    Event<> onWanted;

private:
    void OnWake() override;

    Ref<Button> button;
    Ref<ItemIcon> item;
    Ref<Text> textName, textRestCount;
    Ref<PriceTag> price;
    Ref<SceneObject> soldOut;

    FIELDS(ExchangeItem, button, item, textName, textRestCount, price, soldOut)
};

class ExchangeShopView : public Component
{
public:
    void Open(ExchangeShopSceneArgument const& argument);
    /// On the page for which the player has come, also when he is back from the exchange of fragments.
    void Begin(ExchangeShopSceneArgument const& argument);
    void Greet();
    /// The goods change if the player says so.
    Task<> UpdateLineup();
    void Leave() { shopNPC->FallSilent(); }

    Ref<ScreenHeader> header;

private:
    void OnUpdate() override;
    void Choose(bool wantsFragments, int wantedBanner);
    void ShowOffers();
    /// From the first, with what there is now.
    Task<> ShowAnew();
    Task<> Exchange(data::rt::ExchangeOffer offer);

    int eventId = 0;
    int bannerId = 0;
    bool isForFragments = false;
    DateTime refresh;

    Ref<ShopKeeper> shopNPC;
    Ref<Toggle> pointItemButton, multiPurposeFragmentButton;
    Ref<Button> fragmentExchangeButton;
    Ref<SceneObject> pointShop, eventShop;
    Ref<Text> textRestTime, eventName, dateText, timeText;
    Ref<Image> place;
    Ref<ScrollRect> scroll, eventScroll;
    Ref<RowList<ExchangeItem>> offers, eventOffers;

    FIELDS(ExchangeShopView, header, shopNPC, pointItemButton, multiPurposeFragmentButton, fragmentExchangeButton, pointShop, eventShop,
           textRestTime, eventName, dateText, timeText, place, scroll, eventScroll, offers, eventOffers)
};

class ExchangeShopScene : public SceneBase<ExchangeShopSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> OnTransition() override;
    void Enter(bool isSceneBack) override;
    Task<> Leave() override;

private:
    Ref<ExchangeShopView> view;
};

}
