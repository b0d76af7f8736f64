// Who stands in a shop: he greets the player, and has a word for each touch.
#pragma once

#include "app/sound/Sound.h"
#include "master/shop/Shop.h"
#include "platform/ui/Button.h"
#include "ui/kit/LivingPicture.h"

namespace ziz {

class ShopKeeper : public Component
{
public:
    /// The clerk, or the pilot who keeps an event's shop.
    void Stand(int eventId = 0);
    /// One of the lines for this, for a while.
    void Say(ShopMessageKind kind);

    /// What he says when he is touched.
    ShopMessageKind smallTalk{};

private:
    void OnWake() override;
    void OnUpdate() override;
    void OnDisable() override { Hide(); }
    void Hide();

    int eventId = 0;
    double hideAt = 0;
    Sound::Element voice;

    Ref<LivingPicture> figure;
    Ref<Button> touch, bubble;
    Ref<Text> text, name;

    FIELDS(ShopKeeper, figure, touch, bubble, text, name)
};

}
