// Across the top of a screen: what it is called, the ways out, and the player's purse.
#pragma once

#include "ui/kit/HeaderBar.h"

namespace ziz {

/// `kit/Header` is its look. What a screen has no use for is switched off in its layout: `help` below `header`, then `Object: active false`.
class ScreenHeader : public Component
{
public:
    void SetTitle(std::string text) { caption->SetText(std::move(text)); }

    int helpId = 0;      ///< the topic that its help button opens: `ScreenHeader: helpId 3` below `header` in a layout

    /// Without a listener the player goes back to the screen before, home, or to the help.
    Event<> onBack, onHome, onHelp;

    HeaderBar& Purse() const { return *goods; }

    /// For a screen that is being entered: the help comes by itself, once for all pages that it has.
    void ShowNewHelp() { OfferNewHelp(helpId).EndWith(Token()).Forget(); }
    /// The same for screens without a header. False if there is nothing new.
    static Task<bool> OfferNewHelp(int helpId);

private:
    void OnWake() override;
    static void OpenHelp(int helpId);

    Ref<Text> caption;
    Ref<Button> back, help, home;
    Ref<HeaderBar> goods;

    FIELDS(ScreenHeader, helpId, caption, back, help, home, goods)
};

}
