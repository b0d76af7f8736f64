#include "data/local/UserUIData.h"

#include "utility/Sequences.h"

namespace ziz::LocalData {

int UserUIData::LastTab(std::string_view bar, int otherwise) const
{
    auto const* last = FirstWith(tabs, bar, &Tab::bar);
    return last ? last->index : otherwise;
}

void UserUIData::SetLastTab(std::string_view bar, int index)
{
    auto* last = FirstWith(tabs, bar, &Tab::bar);
    if (!last)
        last = &tabs.emplace_back(std::string(bar));
    last->index = index;
    Save();
}

}
