#include "ui/kit/Share.h"

#include "data/guide/Owned.h"
#include "utility/Numbers.h"

namespace ziz {

CONTENT_COMPONENT(Share)

void Share::Show(int64_t have, int64_t want)
{
    owned->SetText(GroupDigits(have));
    owned->SetColor(ParseColor(have < want ? "loss" : "sand").value());
    needed->SetText("/" + GroupDigits(want));
}

void Share::Show(data::rt::ItemContainer const& price)
{
    Show(data::rt::OwnedNumber(price), price.amount);
}

}
