#include "scenes/unit/ValueGraph.h"

#include "master/character/CharacterGrowth.h"

namespace ziz {

std::vector<PilotValue> ValuesOf(CharacterParameter const& pilot)
{
    auto const& most = Master::CharacterSettingMaster::Settings();
    auto const valueOf = [](std::string name, int value, int highest) {
        return PilotValue{std::move(name), value, std::clamp(float(value) / float(std::max(highest, 1)), 0.0f, 1.0f)};
    };
    return {valueOf("格闘", pilot.fighting, most.graphFightMax), valueOf("射撃", pilot.shooting, most.graphShootMax),
            valueOf("命中", pilot.hit, most.graphHitMax), valueOf("回避", pilot.avoidance, most.graphAvoidMax),
            valueOf("耐久", pilot.hp, most.graphHpMax)};
}

void ShowGraph(RowList<UnitValue>& numbers, RadarArea& area, CharacterParameter const& pilot)
{
    auto const values = ValuesOf(pilot);
    numbers.Show(values, [](UnitValue& row, PilotValue const& one) { row.Show(one.name, one.value); });
    ShowArea(area, values);
}

void ShowArea(RadarArea& area, std::vector<PilotValue> const& values)
{
    std::vector<float> shares;
    std::ranges::transform(values, std::back_inserter(shares), &PilotValue::share);
    area.SetValues(std::move(shares));
}

}
