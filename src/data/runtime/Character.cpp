#include "data/runtime/Character.h"

namespace data::rt {

void Character::Init(std::shared_ptr<UserCharacter> const& user)
{
    Init(user, user ? Master::CharacterMaster::GetById(user->characterId, user->exceedLimitStage) : nullptr);
}

Master::CharacterExpRecord const& Character::expData() const
{
    return OrDefault(Master::CharacterExpMaster::GetLevelData(MasterRow().expId, userData ? userData->exp : 0));
}

Master::CharacterSkillRecord const* Character::characterSkill() const
{
    return userData ? Master::CharacterSkillMaster::GetBySkillId(CharacterSkillId(), userData->exceedLimitStage, userData->characterSkillLv) : nullptr;
}

Master::PassiveSkillRecord const* Character::passiveSkill() const
{
    return userData ? Master::PassiveSkillMaster::GetBySkillId(PassiveSkillId(), userData->exceedLimitStage, userData->passiveSkillLv) : nullptr;
}

Master::PassiveSkillRecord const* Character::exPassiveSkill() const
{
    return userData ? Master::PassiveSkillMaster::GetBySkillId(ExPassiveSkillId(), userData->exceedLimitStage, userData->exPassiveSkillLv) : nullptr;
}

int Character::exceedLimitStageMax() const
{
    int highest = 1;
    for (auto const* stage : Master::CharacterMaster::GetByCharacterId(CharacterId()))
        highest = std::max(highest, stage->exceedLimitStage);
    return highest;
}

Master::CharacterExceedLimitMaterialRecord const* Character::exceedLimitMaterial() const
{
    return userData ? Master::CharacterExceedLimitMaterialMaster::GetExceedLimit(MasterRow().exceedLimitMaterialId, userData->exceedLimitStage + 1) : nullptr;
}

}
