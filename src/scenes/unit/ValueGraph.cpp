#include "scenes/unit/ValueGraph.h"

#include "master/character/CharacterGrowth.h"

namespace ziz {

void ShowGraph(RowList<UnitValue>& numbers, RadarArea& area, CharacterParameter const& pilot)
{
    struct Value { std::string_view name; int value, most; };
    auto const& graph = Master::OrDefault(Master::CharacterSettingMaster::GetRecord(1));
    std::array const shown{Value{"格闘", pilot.fighting, graph.graphFightMax}, Value{"射撃", pilot.shooting, graph.graphShootMax},
                           Value{"命中", pilot.hit, graph.graphHitMax}, Value{"回避", pilot.avoidance, graph.graphAvoidMax},
                           Value{"耐久", pilot.hp, graph.graphHpMax}};
    numbers.Show(shown, [](UnitValue& row, Value const& one) { row.Show(std::string(one.name), one.value); });
    std::vector<float> shares;
    for (auto const& one : shown)
        shares.push_back(std::clamp(float(one.value) / float(std::max(one.most, 1)), 0.0f, 1.0f));
    area.SetValues(std::move(shares));
}

}
