#include "data/runtime/ItemContainer.h"

#include "data/user/UserData.h"
#include "platform/Log.h"
#include "utility/Sequences.h"

namespace data::rt {

namespace {

/// Of what has no master row.
constexpr std::pair<ItemContainerType, std::string_view> currencyNames[] = {
    {ItemContainerType::Money, "資金"},
    {ItemContainerType::Dia, "インゴット（無償）"},
    {ItemContainerType::Stamina, "燃料"},
    {ItemContainerType::RecyclePoint, "リサイクルポイント"},
    {ItemContainerType::EventPoint, "イベントP"},
    {ItemContainerType::DiaPaid, "インゴット（有償）"},
    {ItemContainerType::ZurPoint, "機体ポイント"}};

constexpr std::pair<ItemContainerType, std::string_view> kindsWithRows[] = {{ItemContainerType::Character, "操縦士"}, {ItemContainerType::Zur, "機体"},
                                                                            {ItemContainerType::Weapon, "兵装"}, {ItemContainerType::Item, "アイテム"}};

}

ItemContainer::ItemContainer(ItemContainerType itemType, int itemId, int amount, int param1, int param2)
    : itemType(itemType), itemId(itemId), amount(amount), param1(param1), param2(param2)
{
}

ItemContainer::ItemContainer(Master::StageRewardRecord const& reward)
    : ItemContainer(reward.itemType, reward.itemId, reward.amount, reward.param1, reward.param2)
{
    slotType = reward.slotType;
    weight = reward.weight;
}

ItemContainer::ItemContainer(Master::StageDropRecord const& drop)
    : ItemContainer(drop.itemType, drop.itemId, drop.amount, drop.param1, drop.param2)
{
    slotType = SlotType::None;
}

std::string ItemContainer::Description() const
{
    if (auto const* pilot = Character())
        return pilot->Description();
    if (auto const* machine = Zur())
        return machine->description();
    if (auto const* weapon = Weapon())
        return weapon->flavorText();
    auto const* item = Item();
    return item ? item->Description() : "";
}

std::string ItemContainer::Name() const
{
    if (auto const* character = Character())
        return character->Name();
    if (auto const* zur = Zur())
        return zur->Name();
    if (auto const* weapon = Weapon())
        return weapon->Name();
    if (auto const* item = Item())
        return item->Name();
    if (auto const* kind = FirstWith(kindsWithRows, itemType, &std::pair<ItemContainerType, std::string_view>::first))
        Assert(false, "{}が見つからない{}", kind->second, itemId);
    if (itemType == ItemContainerType::Item)
        return fmt::format("itemId({})", itemId);
    auto const* currency = FirstWith(currencyNames, itemType, &std::pair<ItemContainerType, std::string_view>::first);
    return std::string(currency ? currency->second : "");
}

Master::CharacterRecord const* ItemContainer::Character() const
{
    return itemType == ItemContainerType::Character ? Master::CharacterMaster::GetById(itemId, 1) : nullptr;
}

Master::ZurRecord const* ItemContainer::Zur() const
{
    return itemType == ItemContainerType::Zur ? Master::ZurMaster::GetById(itemId, 1) : nullptr;
}

Master::WeaponRecord const* ItemContainer::Weapon() const
{
    return itemType == ItemContainerType::Weapon ? Master::WeaponMaster::GetById(itemId) : nullptr;
}

Master::ItemRecord const* ItemContainer::Item() const
{
    return itemType == ItemContainerType::Item ? Master::ItemMaster::GetById(itemId) : nullptr;
}

void ItemContainer::findUserData()
{
    auto const& user = *UserData::Instance();
    if (itemType == ItemContainerType::Weapon)
        if (auto weapon = user.userWeaponData.getByNew(itemId))
            userItemId = weapon->id;
    if (itemType == ItemContainerType::Character)
        if (auto character = user.userCharacterData.First(&UserCharacter::characterId, itemId))
            userItemId = character->id;
}

std::shared_ptr<UserCharacter> ItemContainer::userCharacter() const
{
    return itemType == ItemContainerType::Character ? UserData::Instance()->userCharacterData.getById(userItemId) : nullptr;
}

std::shared_ptr<UserWeapon> ItemContainer::userWeapon() const
{
    return itemType == ItemContainerType::Weapon ? UserData::Instance()->userWeaponData.getById(userItemId) : nullptr;
}

}
