// Across the top of a screen: what it is called, the ways out, and the player's purse.
#pragma once

#include "app/sound/SoundUtility.h"
#include "ui/kit/HeaderBar.h"
#include "ui/kit/PriceTag.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// `kit/Header` is its look. What a screen has no use for is switched off in its layout: `help` below `header`, then `Object: active false`.
class ScreenHeader : public Component
{
public:
    void SetTitle(std::string text) { caption->SetText(std::move(text)); }

    /// The topic that its help button opens: `ScreenHeader: helpId 3` below `header` in a layout. It comes by itself when the player
    /// first sees the screen with it, once for all pages that it has.
    int helpId = 0;
    /// For a page within the screen whose help waits for its button, or until the player next comes to the screen.
    void SetHelpForLater(int topic) { helpId = offered = topic; }
    /// When the player comes to the screen.
    void OfferHelp() { offered = 0; }

    SEType backSE = SEType::BackButton, homeSE = SEType::HomeButton;

    /// Without a listener the player goes back to the screen before, or home.
    Event<> onBack, onHome;

    HeaderBar& Purse() const { return *goods; }
    /// What the player has of other things that pay, in place of the usual three.
    void ShowPurse(std::vector<data::rt::ItemContainer> currencies);

    /// The same for screens without a header. False if there is nothing new.
    static Task<bool> OfferNewHelp(int helpId);

private:
    void OnWake() override;
    void OnUpdate() override;
    static void OpenHelp(int helpId);
    void ShowOwned();

    int offered = 0;
    Ref<Text> caption;
    Ref<Button> back, help, home;
    Ref<HeaderBar> goods;
    Ref<RowList<PriceTag>> purse;
    std::vector<data::rt::ItemContainer> currencies;

    FIELDS(ScreenHeader, helpId, backSE, homeSE, caption, back, help, home, goods, purse)
};

}
