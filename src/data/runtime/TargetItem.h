// The material that the player wants to collect. His choice counts when he sets out for it, and is kept on the device.
#pragma once

namespace data::rt {

struct ItemContainer;

class TargetItem
{
public:
    /// Of type None if there is no target.
    ItemContainer Get() const;

    void Set(int itemId, int amount) { chosen = {itemId, amount}; }
    void Clear() { chosen.reset(); }
    void Commit();
    void Reset();

private:
    static void Store(ItemContainer const& target);

    std::optional<std::pair<int, int>> chosen;  ///< item and amount
};

}
