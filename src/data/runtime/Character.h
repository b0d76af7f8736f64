// A pilot of the player's, or one that another player lends him.
#pragma once

#include "data/runtime/RuntimeBase.h"
#include "data/user/CharacterRecords.h"
#include "master/character/Character.h"
#include "master/character/CharacterLimitBreak.h"
#include "master/character/Experience.h"
#include "master/skill/CharacterSkill.h"
#include "master/skill/PassiveSkill.h"

namespace data::rt {

class Character : public RuntimeBase<UserCharacter, Master::CharacterRecord>
{
public:
    using RuntimeBase::Init;
    void Init(std::shared_ptr<UserCharacter> const& user);

    int64_t Id() const { return userData ? userData->id : 0; }
    int CharacterId() const { return userData ? userData->characterId : 0; }

    Master::CharacterExpRecord const& expData() const;
    int Level() const { return expData().level; }

    /// His own skills, or else those of his master row.
    int CharacterSkillId() const { return OwnOr(&UserCharacter::characterSkillId, &Master::CharacterRecord::characterSkillId); }
    int PassiveSkillId() const { return OwnOr(&UserCharacter::passiveSkillId, &Master::CharacterRecord::passiveSkillId); }
    int ExPassiveSkillId() const { return OwnOr(&UserCharacter::exPassiveSkillId, &Master::CharacterRecord::exPassiveSkillId); }

    /// Their rows at his stage and their level; null if there is none.
    Master::CharacterSkillRecord const* characterSkill() const;
    Master::PassiveSkillRecord const* passiveSkill() const;
    Master::PassiveSkillRecord const* exPassiveSkill() const;

    int exceedLimitStageMax() const;
    /// What the next stage costs; null at the highest.
    Master::CharacterExceedLimitMaterialRecord const* exceedLimitMaterial() const;
};

}
