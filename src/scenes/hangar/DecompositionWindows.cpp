#include "scenes/hangar/DecompositionWindows.h"

#include "data/runtime/RuntimeData.h"

namespace ziz {

using data::rt::ItemContainer;

void ZURDecompositionBefore::Prepare(std::vector<int64_t> userZurIds)
{
    std::vector<std::shared_ptr<data::rt::ZUR>> chosen;
    for (int64_t const id : userZurIds)
        if (auto zur = RuntimeData::Instance()->GetZur(id))
            chosen.push_back(std::move(zur));
    items->Show(chosen, [](UnitCard& card, auto const& zur) { card.Show(*zur); });
}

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
