#include "devkit/screens/LaunchOptions.h"

#include "data/quest/OrganizeInfo.h"
#include "framework/store/SecurePrefs.h"
#include "master/mecha/Weapon.h"
#include "master/skill/CharacterSkill.h"
#include "master/skill/PassiveSkill.h"
#include "master/skill/ZurSkill.h"

namespace ziz::devkit {

namespace {

constexpr std::string_view Key = "BattleLauncher";

template <class Master, class Stats>
void Replace(Stats& stats, int skillId)
{
    if (auto const* skill = skillId != 0 ? Master::GetBySkillId(skillId, 1, 1) : nullptr)
        stats = Battle::StatsOf(*skill);
}

}

LaunchOptions LaunchOptions::Load() { return SecurePrefs::Get<LaunchOptions>(Key); }
void LaunchOptions::Save() const { SecurePrefs::Set(Key, *this); }

int LaunchOptions::StageId() const
{
    constexpr int anyStage = 400000;
    auto const* stage = Master::BattleStageMaster::First(&Master::BattleStageRecord::background, MapName);
    return stage ? stage->id : anyStage;
}

Battle::UnitStats LaunchOptions::StatsOf(data::rt::Unit const& unit) const
{
    constexpr int sturdy = 1000, longBlade = 1001;
    auto const with = [&unit](Master::WeaponRecord const& weapon) {
        return Battle::StatsOf(unit.character->MasterRow(), unit.character->Level(), unit.zur->MasterRow(), weapon, 1);
    };
    auto const* weapon = SwitchLongBlade ? Master::WeaponMaster::First(&Master::WeaponRecord::weaponKind, longBlade) : Master::WeaponMaster::GetById(EquipWeaponId);
    auto stats = weapon ? with(*weapon) : Battle::StatsOf(unit);
    stats.unit = unit;
    if (auto const* seen = Master::WeaponMaster::GetById(SkinWeaponId))
    {
        auto const look = with(*seen);
        std::tie(stats.weaponModel, stats.hold, stats.rightGrip, stats.leftGrip) = std::tie(look.weaponModel, look.hold, look.rightGrip, look.leftGrip);
    }
    Replace<Master::CharacterSkillMaster>(stats.pilotSkill, CharacterSkillId);
    Replace<Master::PassiveSkillMaster>(stats.pilotPassive, CharacterPassiveSkillId);
    Replace<Master::ZurSkillMaster>(stats.zurSkill, ZurSkillId);
    Replace<Master::PassiveSkillMaster>(stats.zurPassive1, ZurPassiveSkillId1);
    Replace<Master::PassiveSkillMaster>(stats.zurPassive2, ZurPassiveSkillId2);
    if (InvinsibleEnemy)
        stats.attack = stats.standardAttack = 0;
    if (SandbagMode)
        stats.maxHp = stats.currentHp = stats.baseHp * sturdy;
    if (ZurNoReload)
        stats.reload = 0;
    return stats;
}

void LaunchOptions::Apply(Battle::BattleSetup& setup) const
{
    constexpr int untilWon = 5;
    std::vector<Battle::UnitStats> squad;
    for (auto const& unit : data::rt::OrganizeInfo::GetSquad(1))
        if (unit.isValid() && (!OverwriteParams || int(squad.size()) < std::max(ZurUnits, 1)))
        {
            squad.push_back(OverwriteParams ? StatsOf(unit) : Battle::StatsOf(unit));
            squad.back().unitNumber = int(squad.size());
        }
    setup.SetSquad(std::move(squad));
    if (!OverwriteParams)
        return;
    if (ZurControl)
        setup.isAutoMove = false;
    if (StopTimer)
        setup.stage.timeLimit = 0;
    if (!ForceWin)
        return;
    setup.stage.timeLimit = untilWon;
    setup.stage.victryCondisionType = BattleConditionType::Survive;
}

}
