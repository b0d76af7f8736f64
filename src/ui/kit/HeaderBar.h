// What the player has of fuel, ingots and money, at the top of most screens.
#pragma once

#include "platform/ui/Button.h"

namespace ziz {

enum class Goods { Fuel, Ingots, Money };

/// `kit/Goods` is its look. It shows what is true by itself.
class HeaderBar : public Component
{
public:
    /// All of them, unless told otherwise.
    void Show(std::initializer_list<Goods> wanted);

    /// The player wants more of something. Without a listener ingots lead to the shop.
    Event<Goods> onMore;

private:
    std::array<std::pair<Button*, Goods>, 3> Parts() const { return {{{fuel.Get(), Goods::Fuel}, {ingot.Get(), Goods::Ingots}, {money.Get(), Goods::Money}}}; }
    void OnWake() override;
    void OnUpdate() override { ShowAmounts(); }
    void ShowAmounts();
    void OpenMore(Goods goods);

    std::array<int64_t, 4> shown{-1, -1, -1, -1};
    Ref<Button> fuel, ingot, money;

    FIELDS(HeaderBar, fuel, ingot, money)
};

}
