#include "battle/hud/PilotPictures.h"

#include "framework/assets/ExternalResources.h"

namespace ziz::Battle {

std::vector<UnitStats const*> Pilots(BattleSetup const& setup)
{
    std::vector<UnitStats const*> pilots;
    for (auto const& unit : setup.squad)
        if (!unit.isGate)
            pilots.push_back(&unit);
    return pilots;
}

Master::CharacterRecord const* PilotOf(UnitStats const& unit)
{
    auto const& pilot = unit.unit.character;
    return pilot && pilot->isValid() ? pilot->MasterData() : Master::CharacterMaster::GetById(unit.characterId, 1);
}

std::string PilotName(UnitStats const& unit)
{
    auto const* pilot = PilotOf(unit);
    return pilot ? pilot->Name() : "";
}

std::string SkillName(UnitStats const& unit)
{
    auto const* skill = Master::CharacterSkillMaster::GetById(unit.pilotSkill.id);
    return skill ? skill->Name() : "";
}

std::string WeaponPictureOf(UnitStats const& unit)
{
    auto const& zur = unit.unit.zur;
    return zur ? PicturePaths::Weapon(zur->GetWeapon()->MasterData()->id, WeaponPicture::IconS) : PicturePaths::WeaponKind(unit.weaponKind, WeaponKindPicture::Icon);
}

void ShowPilot(Image& image, UnitStats const& unit, PilotPicture picture)
{
    if (auto const* pilot = PilotOf(unit))
        ExternalResources::Show(image, PicturePaths::Pilot(*pilot, picture)).Forget();
}

}
