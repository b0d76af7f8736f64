// What a developer wants of the battles that he starts by himself. It is kept for the next time.
#pragma once

#include "battle/BattleSetup.h"

namespace ziz::devkit {

/// Numbers of 0 change nothing.
struct LaunchOptions
{
    std::string MapName = "stage_desert";
    bool StopTimer = false;
    bool ForceWin = false;              ///< after a few seconds
    bool SandbagMode = false;           ///< the squad can't be beaten
    bool InvinsibleEnemy = false;
    int ZurUnits = data::rt::Group::Size;
    int CharacterSkillId = 0, CharacterPassiveSkillId = 0;
    int ZurSkillId = 0, ZurPassiveSkillId1 = 0, ZurPassiveSkillId2 = 0;
    int EquipWeaponId = 0;

    static LaunchOptions Load();
    void Save() const;

    /// The first stage with that background.
    int StageId() const;
    /// The player's first squad fights.
    void Apply(Battle::BattleSetup& setup) const;

    FIELDS(LaunchOptions, MapName, StopTimer, ForceWin, SandbagMode, InvinsibleEnemy, ZurUnits, CharacterSkillId, CharacterPassiveSkillId,
           ZurSkillId, ZurPassiveSkillId1, ZurPassiveSkillId2, EquipWeaponId)

private:
    Battle::UnitStats StatsOf(data::rt::Unit const& unit) const;
};

}
