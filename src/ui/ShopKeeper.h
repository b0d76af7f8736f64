// Who stands in a shop: he greets the player, and has a word for each touch.
#pragma once

#include "master/shop/Shop.h"
#include "ui/Speaker.h"

namespace ziz {

class ShopKeeper : public Speaker
{
public:
    /// The clerk, or the pilot who keeps an event's shop.
    void Keep(int eventId = 0);
    /// One of the lines for this, for a while.
    void Remark(ShopMessageKind kind);

    ShopMessageKind smallTalk{};  ///< what he has a word about each time he is touched
    Event<> onTouch;

private:
    void Touch() override;
    void CloseBubble() override { FallSilent(); }
    SpokenLine LineFor(ShopMessageKind kind);

    int eventId = 0;
    int lastLine = 0;
};

}
