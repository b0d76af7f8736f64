#include "scenes/unit/UnitPage.h"

namespace ziz {

CONTENT_COMPONENT(UnitValue)

void UnitValue::Show(std::string name, int value, std::string_view note)
{
    label->SetText(std::move(name));
    number->SetText(fmt::to_string(value).append(note));
}

void ShowValues(RowList<UnitValue>& rows, CharacterParameter const& pilot)
{
    std::pair<std::string, int> const shown[] = {{"格闘", pilot.fighting}, {"射撃", pilot.shooting}, {"命中", pilot.hit},
                                                 {"回避", pilot.avoidance}, {"耐久", pilot.hp}, {"会心", pilot.criticalRatio}};
    rows.Show(shown, [](UnitValue& row, auto const& one) { row.Show(one.first, one.second); });
}

}
