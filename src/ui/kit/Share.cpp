#include "ui/kit/Share.h"

#include "data/guide/Owned.h"

namespace ziz {

CONTENT_COMPONENT(Share)

void Share::Show(int64_t have, int64_t want)
{
    owned->SetText(fmt::to_string(have));
    owned->SetColor(ParseColor(have < want ? "loss" : "sand").value());
    needed->SetText("/" + fmt::to_string(want));
}

void Share::Show(data::rt::ItemContainer const& price)
{
    Show(data::rt::OwnedNumber(price), price.amount);
}

}
