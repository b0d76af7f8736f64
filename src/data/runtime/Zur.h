// A ZUR of the player's, or one that another player lends him.
#pragma once

#include "data/runtime/RuntimeBase.h"
#include "data/user/MechaRecords.h"
#include "master/mecha/RandomProperty.h"
#include "master/mecha/Zur.h"
#include "master/mecha/ZurLimitBreak.h"
#include "master/skill/PassiveSkill.h"
#include "master/skill/ZurSkill.h"

namespace data::rt {

class ZUR : public RuntimeBase<UserZur, Master::ZurRecord>
{
public:
    using RuntimeBase::Init;
    void Init(std::shared_ptr<UserZur> const& user);

    int64_t Id() const { return userData ? userData->id : 0; }
    int ZurId() const { return userData ? userData->zurId : 0; }

    /// The numbers of its categories. None if the master row's text is no list of numbers.
    std::vector<int> categories() const;

    /// Its own skills, or else those of its master row.
    int ZurSkillId() const { return OwnOr(&UserZur::zurSkillId, &Master::ZurRecord::zurSkillId); }
    int PassiveSkillId_1() const { return OwnOr(&UserZur::passiveSkillId_1, &Master::ZurRecord::passiveSkillId_1); }
    int PassiveSkillId_2() const { return OwnOr(&UserZur::passiveSkillId_2, &Master::ZurRecord::passiveSkillId_2); }

    /// Their rows at its stage and their level; null if there is none.
    Master::ZurSkillRecord const* ZurSkill() const;
    Master::PassiveSkillRecord const* passiveSkill_1() const;
    Master::PassiveSkillRecord const* passiveSkill_2() const;

    /// What the next stage costs; null at the highest.
    Master::ZurExceedLimitMaterialRecord const* exceedLimitMaterial() const;
};

}
