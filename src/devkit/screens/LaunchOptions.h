// What a developer wants of the battles that he starts by himself. It is kept for the next time.
#pragma once

#include "battle/BattleSetup.h"

namespace ziz::devkit {

/// Numbers of 0 change nothing.
struct LaunchOptions
{
    std::string MapName;                ///< none: stage 400000
    bool OverwriteParams = false;       ///< off: all that follows only waits
    bool StopTimer = false;
    bool ForceWin = false;              ///< after a few seconds
    bool SandbagMode = false;           ///< the squad can't be beaten
    bool InvinsibleEnemy = false;
    bool CollisionVisible = false;      ///< how far fighters reach for what hits them
    int ZurUnits = 1;                   ///< of the first squad
    int CharacterSkillId = 0, CharacterPassiveSkillId = 0;
    int ZurSkillId = 0, ZurPassiveSkillId1 = 0, ZurPassiveSkillId2 = 0;
    int EquipWeaponId = 0;
    int SkinWeaponId = 0;               ///< only seen
    bool SwitchLongBlade = false;       ///< the whole squad fights with them
    bool ZurControl = false;            ///< units only go where the player leads them
    bool ZurNoReload = false;
    bool EnableBuffLog = false;
    bool EnablePlayerDamageLog = false, EnableEnemyDamageLog = false;  ///< what they take

    static LaunchOptions Load();
    void Save() const;

    /// The first stage with that background.
    int StageId() const;
    /// The player's first squad fights.
    void Apply(Battle::BattleSetup& setup) const;

    FIELDS(LaunchOptions, MapName, OverwriteParams, StopTimer, ForceWin, SandbagMode, InvinsibleEnemy, CollisionVisible, ZurUnits, CharacterSkillId,
           CharacterPassiveSkillId, ZurSkillId, ZurPassiveSkillId1, ZurPassiveSkillId2, EquipWeaponId, SkinWeaponId, SwitchLongBlade, ZurControl,
           ZurNoReload, EnableBuffLog, EnablePlayerDamageLog, EnableEnemyDamageLog)

private:
    Battle::UnitStats StatsOf(data::rt::Unit const& unit) const;
};

}
