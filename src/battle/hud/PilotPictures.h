// Who sits in a unit, for all views that show him.
#pragma once

#include "battle/BattleSetup.h"
#include "data/pictures/PicturePaths.h"
#include "platform/ui/Image.h"

namespace ziz::Battle {

/// The squad without a gate. Some may have fallen in an earlier battle of the quest.
std::vector<UnitStats const*> Pilots(BattleSetup const& setup);

/// Null for a gate.
Master::CharacterRecord const* PilotOf(UnitStats const& unit);
/// Empty for a gate.
std::string PilotName(UnitStats const& unit);
/// His active skill's.
std::string SkillName(UnitStats const& unit);
/// What its machine holds; of samples, the kind of it.
std::string WeaponPictureOf(UnitStats const& unit);
/// As soon as it is loaded; a gate leaves the image as it is.
void ShowPilot(Image& image, UnitStats const& unit, PilotPicture picture);

}
