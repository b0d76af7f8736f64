// A ZUR of the player's, or one that another player lends him.
#pragma once

#include "data/runtime/Character.h"
#include "data/runtime/Weapon.h"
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

    int ExceedLimitStage() const { return userData ? userData->exceedLimitStage : 0; }
    int Stamina() const { return isValid() ? masterData->stamina() : 0; }
    int Durable() const { return MasterRow().durable; }
    float Mobility() const { return MasterRow().zurAgentMoveSpeed; }
    int Reload() const { return MasterRow().reload; }
    int AttackSpeed() const { return MasterRow().attackSpeed; }

    /// The weapon it carries, or else the one it was built with. Never null.
    std::shared_ptr<Weapon> GetWeapon() const;
    int64_t UserWeaponId() const { return userData ? userData->userWeaponId : 0; }
    /// Whose look the weapon has in a battle, if it is of the same kind. 0: its own.
    int SkinWeaponId() const { return userData ? userData->skinWeaponId : 0; }

    /// The properties that it was given, without empty places.
    std::vector<Master::RandomPropertyRecord const*> RandomProperties() const;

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
    /// Whether the player can pay it.
    bool canExceedLimit() const;
    ExceedLimitCost calcTotalNeeded(int fromStage, int toStage) const;
};

}
