#include "data/runtime/WarehouseRules.h"

#include "data/runtime/GeneralItem.h"
#include "data/system/ServerClock.h"

namespace data::rt {

bool IsExpired(Item const& item)
{
    auto const end = item.ExpireDate();
    return end != DateTime() && end <= ziz::ServerClock::NetworkDate();
}

bool IsShown(Item const& item)
{
    return item.itemId() != ExchangedFragment && !IsExpired(item);
}

int NeededToBuild(Item const& item)
{
    auto const& master = item.MasterRow();
    return master.itemKind == ItemKind::Fragment && master.param_1 != 0 ? master.param_2 : 0;
}

bool CanBuild(Item const& item)
{
    int const needed = NeededToBuild(item);
    return needed > 0 && item.amount() >= needed;
}

bool IsWorthALook(Item const& item)
{
    return IsShown(item) && item.amount() > 0 && (item.isNew() || CanBuild(item));
}

}
