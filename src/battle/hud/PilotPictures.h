// Who sits in a unit, for all views that show him.
#pragma once

#include "battle/units/UnitRoster.h"
#include "data/pictures/PicturePaths.h"
#include "platform/ui/Image.h"

namespace ziz::Battle {

/// Null for a gate.
Master::CharacterRecord const* PilotOf(PlayerUnit const& unit);
/// Empty for a gate.
std::string PilotName(PlayerUnit const& unit);
/// His active skill's.
std::string SkillName(PlayerUnit const& unit);
/// As soon as it is loaded; a gate leaves the image as it is.
void ShowPilot(Image& image, PlayerUnit const& unit, PilotPicture picture);

}
