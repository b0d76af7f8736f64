#include "data/runtime/GeneralItem.h"

#include "data/runtime/RuntimeData.h"

namespace data::rt {

bool HasForLimitBreak(int itemId, int amount, int generalFragment)
{
    auto const& items = RuntimeData::Instance()->itemData;
    auto const kind = OrDefault(Master::ItemMaster::GetById(itemId)).itemKind;
    bool const isFragment = kind == ItemKind::Fragment || kind == ItemKind::CharacterExceedLimit;
    return items.Has(itemId, isFragment ? amount - items.getItemNum(generalFragment) : amount);
}

}
