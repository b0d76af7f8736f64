// A pilot's values as numbers and as an area, on his status page and in the encyclopedia.
#pragma once

#include "scenes/unit/UnitPage.h"
#include "ui/kit/RadarArea.h"

namespace ziz {

void ShowGraph(RowList<UnitValue>& numbers, RadarArea& area, CharacterParameter const& pilot);

}
