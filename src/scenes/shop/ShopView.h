#pragma once

#include "app/scene/argument/ShopSceneArgument.h"
#include "platform/ui/ScrollRect.h"
#include "scenes/shop/ShopCells.h"
#include "ui/ShopKeeper.h"
#include "ui/Tabs.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

/// Seven tabs that show their goods in the same way. Only ingots and goods for money have something of their own above them.
class ShopView : public Component
{
public:
    void Open(ShopSceneArgument const& argument);
    void Enter();
    void Leave() { shopNPC->FallSilent(); }
    /// With this product in view; 0: from the start.
    void OpenTab(ShopTabType tab, int productId);
    /// Only the phone's store still asks.
    Task<> BuyPass(int productId);

    Ref<ScreenHeader> header;

private:
    void OnWake() override;
    void OnUpdate() override;

    void ChooseTab(ShopTabType chosen, int previous);
    size_t& Page() { return pages[tab]; }
    void ShowPages();
    void ShowOffers();
    void ScrollToStart();
    void ShowMarks();
    void ShowPresents();
    void ShowRecommended(std::vector<data::rt::ShopOffer> const& offers);
    /// The list takes what the tabs beside it and the panel above it leave.
    void Arrange(bool hasPanel);
    void GoBack();

    Task<> Buy(data::rt::ShopOffer offer);
    Task<> Refill();
    Task<> Receive(int presentId);
    /// The first one that is ready.
    Task<> ReceiveNext();
    Task<> Restore();
    /// What there is now, and what the player has had of it.
    Task<> AskAnew();

    ShopTabType tab = ShopTabType::Diamond;
    int wantedProduct = 0;
    std::map<ShopTabType, size_t> pages;  ///< of each tab, as the player left it
    bool showsPresents = false;
    DateTime renewal;  ///< of the goods for money
    std::vector<data::rt::ShopPage> shown;

    Ref<ShopKeeper> shopNPC;
    Ref<TabToggleController> tabController, pageTabs;
    std::vector<Ref<Toggle>> pageTab;
    Ref<RectTransform> lists;
    Ref<ScrollRect> productScroll, bannerScroll, presentScroll;
    Ref<RowList<ShopCell>> products, banners;
    Ref<RowList<ShopPresentCell>> presents;
    Ref<SceneObject> recommended;
    std::vector<Ref<ShopCell>> place;  ///< of what is recommended, the largest first
    Ref<Label> empty;

    Ref<SceneObject> presentPanel, presentMeter, refillPanel;
    Ref<Button> changeButton, updateLimitButton;
    Ref<Text> presentTitle, presentNumber, remainingText;
    Ref<Image> presentShare;
    Ref<Label> presentMarker;
    Ref<Button> restoreButton, lawButton, termsOfServiceButton;

    FIELDS(ShopView, header, shopNPC, tabController, pageTabs, pageTab, lists, productScroll, bannerScroll, presentScroll, products, banners, presents, recommended, place, empty,
           presentPanel, presentMeter, refillPanel, changeButton, updateLimitButton, presentTitle, presentNumber, remainingText, presentShare,
           presentMarker, restoreButton, lawButton, termsOfServiceButton)
};

}
