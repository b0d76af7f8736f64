#include "data/runtime/TargetItem.h"

#include "data/local/UserTargetItemData.h"
#include "data/runtime/ItemContainer.h"
#include "framework/store/LocalDataModel.h"

namespace data::rt {

ItemContainer TargetItem::Get() const
{
    auto const stored = LocalDataModel::Get<LocalData::UserTargetItemData>();
    return {stored->itemType, stored->itemId, stored->amount};
}

void TargetItem::Commit()
{
    if (auto const target = std::exchange(chosen, std::nullopt))
        Store({ItemContainerType::Item, target->first, target->second});
}

void TargetItem::Reset()
{
    chosen.reset();
    Store({});
}

void TargetItem::Store(ItemContainer const& target)
{
    auto const stored = LocalDataModel::Get<LocalData::UserTargetItemData>();
    stored->itemType = target.itemType;
    stored->itemId = target.itemId;
    stored->amount = target.amount;
    stored->Save();
}

}
