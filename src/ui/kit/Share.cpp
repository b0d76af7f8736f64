#include "ui/kit/Share.h"

#include "data/guide/Owned.h"

namespace ziz {

CONTENT_COMPONENT(Share)

void Share::Show(int64_t have, int64_t want) { Show(have, want, isWide); }

void Share::Show(data::rt::ItemContainer const& price)
{
    Show(data::rt::OwnedNumber(price), price.amount, isWide && price.itemType != ItemContainerType::Money);
}

void Share::Show(int64_t have, int64_t want, bool hasSpaces)
{
    owned->SetText(fmt::to_string(have));
    owned->SetColor(ParseColor(have < want ? "loss" : "sand").value());
    needed->SetText(fmt::format("{}{}", hasSpaces ? " / " : "/", want));
}

}
