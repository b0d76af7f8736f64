// What the player has of fuel, ingots and money, at the top of most screens.
#pragma once

#include "platform/ui/Button.h"

namespace ziz {

enum class Funds { Fuel, Ingots, Money };

/// `kit/Funds` is its look. It shows what is true by itself.
class HeaderBar : public Component
{
public:
    /// All of them, unless told otherwise.
    void Show(std::initializer_list<Funds> wanted);

private:
    std::array<std::pair<Button*, Funds>, 3> Parts() const { return {{{fuel.Get(), Funds::Fuel}, {ingot.Get(), Funds::Ingots}, {money.Get(), Funds::Money}}}; }
    void OnWake() override;
    void OnUpdate() override { ShowAmounts(); }
    void ShowAmounts();
    void OpenMore(Funds goods);

    std::array<int64_t, 3> shown{-1, -1, -1};
    Ref<Button> fuel, ingot, money;

    FIELDS(HeaderBar, fuel, ingot, money)
};

}
