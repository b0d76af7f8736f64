#include "ui/kit/PriceTag.h"

#include "data/guide/Owned.h"
#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "platform/ui/Button.h"
#include "utility/Numbers.h"

namespace ziz {

CONTENT_COMPONENT(PriceTag)

namespace {

/// A button gives its texts its own ink, and on a lit one the usual red can't be read.
std::string_view RedOn(Text const& text)
{
    constexpr float dark = 0.3f;
    auto const* button = text.Object().GetInParents<Button>();
    return button && button->IsInteractable() && button->ink.g < dark ? "#b01810" : "loss";
}

}

void PriceTag::Show(data::rt::ItemContainer const& price)
{
    auto const text = hasCommas ? GroupDigits(price.amount) : fmt::to_string(price.amount);
    Show(price, data::rt::Shortage(price) > 0 ? fmt::format("<color={}>{}</color>", RedOn(*amount), text) : text);
}

void PriceTag::ShowOwned(data::rt::ItemContainer const& price) { Show(price, fmt::to_string(data::rt::OwnedNumber(price))); }

void PriceTag::Show(data::rt::ItemContainer const& price, std::string text)
{
    SetActive(true);
    ExternalResources::Show(icon, PicturePaths::Icon(price)).Forget();
    amount->SetText(std::move(text));
}

}
