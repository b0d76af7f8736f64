// Something that is given, won or sold: so many of one thing, whatever its kind.
#pragma once

#include "data/user/CharacterRecords.h"
#include "data/user/ItemRecords.h"
#include "data/user/MechaRecords.h"
#include "master/character/Character.h"
#include "master/item/Item.h"
#include "master/mecha/Weapon.h"
#include "master/mecha/Zur.h"
#include "master/quest/StageSets.h"

namespace data::rt {

struct ItemContainer
{
    ItemContainer() = default;
    ItemContainer(ItemContainerType itemType, int itemId, int amount, int param1 = 0, int param2 = 0);
    explicit ItemContainer(Goods const& goods) : ItemContainer(goods.itemType, goods.itemId, goods.amount) {}
    explicit ItemContainer(Master::StageRewardRecord const& reward);
    explicit ItemContainer(Master::StageDropRecord const& drop);

    ItemContainerType itemType{};
    int itemId = 0;  ///< of the master row; currencies have none
    int amount = 0;
    int param1 = 0, param2 = 0;  ///< of a weapon: its lowest and highest level
    SlotType slotType = SlotType::Lottery;
    int weight = 0;
    int64_t userWeaponId = 0;  ///< if it stands for one weapon that the player owns
    int64_t userItemId = 0;
    bool isBox = false;        ///< it went to the present box
    bool isRecycled = false;   ///< it was recycled on arrival
    bool hasCharacter = false;

    std::string Name() const;
    std::string Description() const;

    /// The master row; null if it is of another kind or unknown.
    Master::CharacterRecord const* Character() const;
    Master::ZurRecord const* Zur() const;
    Master::WeaponRecord const* Weapon() const;
    Master::ItemRecord const* Item() const;

    /// Looks for the player's own pilot or latest weapon of this kind, for the two below.
    void findUserData();
    std::shared_ptr<UserCharacter> userCharacter() const;
    std::shared_ptr<UserWeapon> userWeapon() const;
};

}
