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

constexpr int HighestSkillLevel = 10;

/// What it costs to raise a unit over several limit-break stages.
struct ExceedLimitCost
{
    int money = 0;
    std::map<int, int> items;  ///< amounts by item
};

/// What becomes of a pilot who gains experience, for the gauges that show it.
struct CalcExpRes
{
    int beforeExp = 0;  ///< at which the former level began
    int beforeLevel = 0;
    int afterExp = 0;   ///< no more than his highest level needs
    int afterLevel = 0;
    int nowLevelExp = 0, nextLevelExp = 0;  ///< where the new level begins and ends
    float amount = 0;   ///< of the new level, from 0 to 1
};

class Character : public RuntimeBase<UserCharacter, Master::CharacterRecord>
{
public:
    using RuntimeBase::Init;
    void Init(std::shared_ptr<UserCharacter> const& user);

    int64_t Id() const { return userData ? userData->id : 0; }
    int CharacterId() const { return userData ? userData->characterId : 0; }
    int ExceedLimitStage() const { return userData ? userData->exceedLimitStage : 0; }
    int Stamina() const { return userData ? MasterRow().stamina() : 0; }

    Master::CharacterExpRecord const& expData() const;
    int Level() const { return expData().level; }
    int Exp() const { return userData ? userData->exp : 0; }
    /// With which he reaches the highest level of his stage.
    int ExpMax() const;
    CalcExpRes calcExp(int beforeExp, int addExp) const;

    /// At his level, or at another one. Critical hits are percentages.
    CharacterParameter ParamBasic() const { return calcBaseParameter(Level()); }
    CharacterParameter calcBaseParameter(int level) const;
    /// With what a support pilot adds.
    CharacterParameter ParamTotal() const { return calcTargetLevelTotalParameter(Level()); }
    CharacterParameter calcTargetLevelTotalParameter(int level) const;
    int HPMax() const { return ParamTotal().hp; }

    /// Lets a support pilot help him from now on, with a twentieth of what he can do himself.
    void AdjustUnitParam(CharacterParameter const& supportParam);
    static int AdjustParam(int param) { return int(float(param) * 0.05f); }

    /// His own skills, or else those of his master row.
    int CharacterSkillId() const { return OwnOr(&UserCharacter::characterSkillId, &Master::CharacterRecord::characterSkillId); }
    int PassiveSkillId() const { return OwnOr(&UserCharacter::passiveSkillId, &Master::CharacterRecord::passiveSkillId); }
    int ExPassiveSkillId() const { return OwnOr(&UserCharacter::exPassiveSkillId, &Master::CharacterRecord::exPassiveSkillId); }

    /// Their rows at his stage and their level; null if there is none.
    Master::CharacterSkillRecord const* characterSkill() const;
    Master::PassiveSkillRecord const* passiveSkill() const;
    Master::PassiveSkillRecord const* exPassiveSkill() const;

    int exceedLimitStageMax() const;
    /// As the first of a squad he brings pilots of his attribute up to his level. All his skills must be at their highest level.
    bool IsLeaderLevelSync() const;

    /// What the next stage costs; null at the highest.
    Master::CharacterExceedLimitMaterialRecord const* exceedLimitMaterial() const;
    /// Whether the player can pay it.
    bool canExceedLimit() const;
    ExceedLimitCost calcTotalNeeded(int fromStage, int toStage) const;

private:
    CharacterParameter support;
};

}
