// A unit's values in rows, and who follows in a list: status pages, squads and the encyclopedia share these.
#pragma once

#include "scenes/unit/SkillRow.h"
#include "ui/kit/RowList.h"
#include "ui/kit/ScreenHeader.h"
#include "ui/kit/Stars.h"

namespace ziz {

/// One of a unit's values.
class UnitValue : public Component
{
public:
    void Show(std::string name, int value);

private:
    Ref<Text> label, number;

    FIELDS(UnitValue, label, number)
};

/// All six of a pilot.
void ShowValues(RowList<UnitValue>& rows, CharacterParameter const& pilot);

/// From the last of a list the first one follows.
template <class Id>
Id const& Neighbour(std::vector<Id> const& all, typename std::vector<Id>::const_iterator shown, int by)
{
    auto const index = shown == all.end() ? 0 : size_t(shown - all.begin()) + all.size() + size_t(by);
    return all[index % all.size()];
}

}
