#include "scenes/hangar/DecompositionWindows.h"

namespace ziz {

using data::rt::ItemContainer;

void ZURDecompositionAfter::Prepare(std::vector<ZurPart> fragments)
{
    showSeType = SEType::ZurDisassembly;
    std::map<int64_t, int> amounts;
    for (auto const& [itemId, amount] : fragments)
        amounts[itemId] += amount;
    std::vector<ItemContainer> gained;
    for (auto const& [itemId, amount] : amounts)
        gained.push_back({ItemContainerType::Item, int(itemId), amount});
    items->Show(gained);
}

}
