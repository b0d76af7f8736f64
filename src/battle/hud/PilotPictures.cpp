#include "battle/hud/PilotPictures.h"

#include "framework/assets/ExternalResources.h"

namespace ziz::Battle {

Master::CharacterRecord const* PilotOf(PlayerUnit const& unit)
{
    auto const& stats = unit.Stats();
    auto const& pilot = stats.unit.character;
    return pilot && pilot->isValid() ? pilot->MasterData() : Master::CharacterMaster::GetById(stats.characterId, 1);
}

std::string PilotName(PlayerUnit const& unit)
{
    auto const* pilot = PilotOf(unit);
    return pilot ? pilot->Name() : "";
}

std::string SkillName(PlayerUnit const& unit)
{
    auto const* skill = Master::CharacterSkillMaster::GetById(unit.Stats().pilotSkill.id);
    return skill ? skill->Name() : "";
}

void ShowPilot(Image& image, PlayerUnit const& unit, PilotPicture picture)
{
    if (auto const* pilot = PilotOf(unit))
        ExternalResources::Show(image, PicturePaths::Pilot(*pilot, picture)).Forget();
}

}
