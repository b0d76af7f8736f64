// The player's item box. It lists every item that there is, owned or not.
#pragma once

#include "data/runtime/RuntimeBase.h"
#include "data/user/ItemRecords.h"
#include "master/item/Item.h"

namespace data::rt {

/// Items of one kind. Those that expire have a stack for each arrival instead of one record.
class Item : public RuntimeBase<UserItem, Master::ItemRecord>
{
public:
    Item(std::shared_ptr<UserItem> record, Master::ItemRecord const& master) { Init(std::move(record), &master); }
    Item(Records<UserItemExpire> stacks, Master::ItemRecord const& master) : stacks(std::move(stacks)) { Init(nullptr, &master); }

    int itemId() const { return masterData->id; }
    int amount() const;
    bool isNew() const { return !NewRecords().empty(); }
    /// By their ids: those that the player hasn't seen yet.
    std::vector<int64_t> NewRecords() const;

    /// None for items that don't expire.
    DateTime IssueDate() const { return stacks.empty() ? DateTime() : stacks.front()->issueDate.Date(); }
    DateTime ExpireDate() const { return stacks.empty() ? DateTime() : stacks.front()->expireDate.Date(); }

    /// Takes as many as there are, the first to expire first. Returns what is left.
    int consume(int wanted);

    struct Share
    {
        int64_t userItemId = 0;
        int amount = 0;
    };
    /// Which stacks a request names to spend so many.
    std::vector<Share> getItemArray(int wanted) const;

    /// What one of them is worth when it is recycled.
    int RecyclePoint() const;

private:
    Records<UserItemExpire> stacks;
};

class ItemData
{
public:
    using Items = std::vector<std::shared_ptr<Item>>;

    /// Builds the box from the player's records. Those that expire at different times are listed apart, the first first.
    void Init();

    Items const& GetItemAll() const { return itemList; }
    /// Null for an item that does not exist.
    std::shared_ptr<Item> GetItem(int itemId) const;
    Items getItems(ItemCategory category) const;
    Items getItems(ItemKind kind) const;
    int getItemNum(int itemId) const;
    /// Whether the player can pay so many. Nobody lacks item 0.
    bool Has(int itemId, int amount) const { return itemId == 0 || getItemNum(itemId) >= amount; }

    /// The player has more of it before the server says so. What expires and is the first of its kind lasts a day.
    void Add(int itemId, int amount);

    /// Whether there is something new, or a ZUR can be built.
    bool UpdateCheck() const;

private:
    Items itemList;
};

}
