// A pilot's values as numbers and as an area, on his status page and in the encyclopedia.
#pragma once

#include "scenes/unit/UnitPage.h"
#include "ui/kit/RadarArea.h"

namespace ziz {

struct PilotValue
{
    std::string name;
    int value = 0;
    float share = 0;                 ///< of the highest that there is
};

/// From the top of the chart and clockwise.
std::vector<PilotValue> ValuesOf(CharacterParameter const& pilot);

void ShowGraph(RowList<UnitValue>& numbers, RadarArea& area, CharacterParameter const& pilot);
void ShowArea(RadarArea& area, std::vector<PilotValue> const& values);

}
