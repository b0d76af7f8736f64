#include "data/guide/Owned.h"

#include "data/runtime/EventPoints.h"
#include "data/runtime/RuntimeData.h"

namespace data::rt {

int64_t OwnedNumber(ItemContainer const& thing)
{
    auto const& player = *RuntimeData::Instance();
    auto const count = [&](auto const& owned, auto idOf) {
        return std::ranges::count_if(owned, [&](auto const& one) { return std::invoke(idOf, *one) == thing.itemId; });
    };
    switch (thing.itemType)
    {
    case ItemContainerType::Character: return count(player.characters, &Character::CharacterId);
    case ItemContainerType::Zur: return count(player.zurs, &ZUR::ZurId);
    case ItemContainerType::Weapon: return count(player.weapons, &Weapon::WeaponId);
    case ItemContainerType::Item: return player.itemData.getItemNum(thing.itemId);
    case ItemContainerType::Money: return player.userStatus.Money();
    case ItemContainerType::Dia: return player.userStatus.Dia();
    case ItemContainerType::DiaPaid: return player.userStatus->diaPaid;
    case ItemContainerType::ZurPoint: return player.userStatus->zurPoint;
    case ItemContainerType::Stamina: return player.userStatus.Stamina();
    case ItemContainerType::RecyclePoint: return player.userStatus->recyclePoint;
    case ItemContainerType::EventPoint: return player.userStatus.GetEventPoint(EventPointId(thing));
    default: return 0;
    }
}

int64_t Shortage(ItemContainer const& price)
{
    return std::max<int64_t>(price.amount - OwnedNumber(price), 0);
}

bool IsOwnedPilot(ItemContainer const& thing)
{
    return thing.itemType == ItemContainerType::Character && OwnedNumber(thing) > 0;
}

}
