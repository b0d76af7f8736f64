#include "data/guide/PropertyGroups.h"

#include "utility/Sequences.h"
#include "utility/Text.h"

namespace data::rt {

using Property = Master::RandomPropertyRecord;

namespace {

std::string SignedText(float value)
{
    return fmt::format("{}{:.7g}", value < 0 ? "" : "+", value);
}

/// A property whose deciding value is 0 belongs to every class of its kind.
bool Belongs(Property const& property, Master::RandomPropertyDictRecord const& entry)
{
    constexpr float Property::*values[] = {&Property::value1, &Property::value2, &Property::value3, &Property::value4, &Property::value5};
    if (property.parameterId != entry.ParameterId)
        return false;
    if (entry.ClassificationValue < 1 || entry.ClassificationValue > int(std::size(values)))
        return true;
    int const deciding = int(property.*values[entry.ClassificationValue - 1]);
    return deciding == 0 || deciding == entry.Classification;
}

}

std::string PropertyGroup::Description() const
{
    auto const [lowest, highest] = std::ranges::minmax(properties | std::views::transform(&Property::value));
    auto text = Replace(entry->DescriptionTemplate, "<min値>", SignedText(lowest));
    return Replace(text, "<max値>", SignedText(highest));
}

std::vector<PropertyGroup> PropertyGroupsOf(std::vector<Master::RandomPropertyTableRecord const*> const& table)
{
    std::vector<PropertyGroup> groups;
    for (auto const* entry : Master::RandomPropertyDictMaster::GetAllRecords())
    {
        PropertyGroup group{entry, {}};
        for (auto const* row : table)
            if (auto const& property = row->ranomProperty(); Belongs(property, *entry))
                group.properties.push_back(&property);
        if (!group.properties.empty())
            groups.push_back(std::move(group));
    }
    std::ranges::stable_sort(groups, {}, [](auto const& group) { return group.entry->DisplayOrderId; });
    return groups;
}

}
