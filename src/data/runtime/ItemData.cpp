#include "data/runtime/ItemData.h"

#include "data/runtime/WarehouseRules.h"
#include "data/user/UserData.h"
#include "master/mecha/RecyclePoint.h"
#include "master/mecha/Zur.h"

namespace data::rt {

namespace {

template <class Member, class Value>
ItemData::Items Where(ItemData::Items const& items, Member Master::ItemRecord::*member, Value value)
{
    ItemData::Items found;
    std::ranges::copy_if(items, std::back_inserter(found), [&](auto const& item) { return item->MasterData()->*member == value; });
    return found;
}

}

int Item::amount() const
{
    int total = userData ? userData->amount : 0;
    for (auto const& stack : stacks)
        total += stack->amount;
    return total;
}

std::vector<Item::Share> Item::getItemArray(int wanted) const
{
    std::vector<Share> shares;
    for (auto const& stack : stacks)
    {
        auto const taken = std::min(stack->amount, wanted);
        if (taken > 0)
            shares.push_back({stack->id, taken});
        wanted -= taken;
    }
    return shares;
}

std::vector<int64_t> Item::NewRecords() const
{
    std::vector<int64_t> found;
    if (userData && userData->isNew)
        found.push_back(userData->id);
    for (auto const& stack : stacks)
        if (stack->isNew && stack->amount > 0)
            found.push_back(stack->id);
    return found;
}

int Item::consume(int wanted)
{
    if (userData)
        userData->amount = std::max(userData->amount - wanted, 0);
    for (auto const& stack : stacks)
    {
        auto const taken = std::min(stack->amount, wanted);
        stack->amount -= taken;
        wanted -= taken;
    }
    return amount();
}

int Item::RecyclePoint() const
{
    auto const pointsOf = [this](RecycleKind kind, int condition) {
        return OrDefault(Master::RecyclePointMaster::GetRecyclePoint(kind, masterData->rarity, condition)).point;
    };
    switch (masterData->itemKind)
    {
    case ItemKind::VuverorKey: return pointsOf(RecycleKind::VuverorKey, 1);
    case ItemKind::CharacterExceedLimit: return pointsOf(RecycleKind::PilotFragment, 1);
    case ItemKind::Fragment:
    {
        auto const* zur = Master::ZurMaster::GetById(masterData->param_1, 1);
        return zur ? pointsOf(RecycleKind::ZurFragment, zur->generation) : 0;
    }
    default: return 0;
    }
}

void ItemData::Init()
{
    auto const& user = *UserData::Instance();
    itemList.clear();
    for (auto const* master : Master::ItemMaster::GetAllRecords())
    {
        if (master->expireType == ItemExpireType::None)
        {
            auto record = user.userItemData.Get(master->id);
            itemList.push_back(std::make_shared<Item>(record ? record : std::make_shared<UserItem>(), *master));
            continue;
        }
        auto const left = user.userItemExpireData.getItems(master->id);
        auto next = left.begin();
        do
        {
            auto const end = std::find_if(next, left.end(), [&](auto const& stack) { return stack->expireDate.Date() != (*next)->expireDate.Date(); });
            itemList.push_back(std::make_shared<Item>(Records<UserItemExpire>(next, end), *master));
            next = end;
        } while (next != left.end());
    }
}

std::shared_ptr<Item> ItemData::GetItem(int itemId) const
{
    auto found = std::ranges::find(itemList, itemId, [](auto const& item) { return item->itemId(); });
    return found == itemList.end() ? nullptr : *found;
}

ItemData::Items ItemData::getItems(ItemCategory category) const
{
    return Where(itemList, &Master::ItemRecord::itemCategory, category);
}

ItemData::Items ItemData::getItems(ItemKind kind) const
{
    return Where(itemList, &Master::ItemRecord::itemKind, kind);
}

int ItemData::getItemNum(int itemId) const
{
    int total = 0;
    for (auto const& item : itemList)
        if (item->itemId() == itemId)
            total += item->amount();
    return total;
}

void ItemData::Add(int itemId, int amount)
{
    auto const* master = Master::ItemMaster::GetById(itemId);
    if (!master)
        return;
    auto& user = *UserData::Instance();
    auto const stacks = user.userItemExpireData.getItems(itemId);
    if (master->expireType == ItemExpireType::None)
        user.userItemData.addItem(itemId, amount);
    else if (!stacks.empty())
        stacks.front()->amount += amount;
    else
    {
        auto const now = ServerClock::NetworkDate();
        user.userItemExpireData.apend(std::make_shared<UserItemExpire>(UserItemExpire{
            .itemId = itemId, .amount = amount, .issueDate = ServerDate(now), .expireDate = ServerDate(now + std::chrono::days(1))}));
    }
    Init();
}

bool ItemData::UpdateCheck() const
{
    return std::ranges::any_of(itemList, [](auto const& item) { return IsWorthALook(*item); });
}

}
