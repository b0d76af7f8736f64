#include "battle/enemies/kinds/EnemyKinds.h"

#include "battle/enemies/kinds/AlienDestroyer.h"
#include "battle/enemies/kinds/AlienGrappler.h"
#include "battle/enemies/kinds/AlienLaser.h"
#include "battle/enemies/kinds/AlienTank.h"
#include "battle/enemies/kinds/BladeZur.h"
#include "battle/enemies/kinds/GunZur.h"
#include "master/mecha/Weapon.h"
#include "platform/Log.h"

namespace ziz::Battle {

namespace {

/// "Tank/Alien_T" is the model Alien_T.
std::string_view ModelOf(EnemyStats const& stats)
{
    auto const* record = stats.master->Model();
    if (!record)
        throw std::runtime_error(fmt::format("{} has no model.", stats.master->Name()));
    std::string_view const path = record->model;
    return path.substr(path.rfind('/') + 1);
}

template <class Alien>
std::unique_ptr<EnemyBase> Make(EnemyManager& side, EnemyStats const& stats)
{
    return std::make_unique<Alien>(side, stats, ModelOf(stats));
}

std::unique_ptr<EnemyBase> MakeZur(EnemyManager& side, EnemyStats const& stats)
{
    if (stats.actions.empty())
        LogWarning("{} has no attacks: it will only follow the player's units.", stats.master->Name());
    if (Master::OrDefault(Master::WeaponMaster::GetById(stats.master->weaponId)).majorKind == WeaponMajorKind::Melee)
        return std::make_unique<BladeZur>(side, stats);
    return std::make_unique<GunZur>(side, stats);
}

EnemyKind const kinds[] = {
    {EnemyType::AlienT, Make<AlienTank>, &BattleSystemParameter::alienTInstanceMax, false},
    {EnemyType::AlienG, Make<AlienGrappler>, &BattleSystemParameter::alienGInstanceMax, true},
    {EnemyType::AlienD, Make<AlienDestroyer>, &BattleSystemParameter::alienDInstanceMax, true},
    {EnemyType::AlienL, Make<AlienLaser>, &BattleSystemParameter::alienLInstanceMax, false, true},
    {EnemyType::AlienF, Make<AlienFortress>, &BattleSystemParameter::alienFInstanceMax, true},
    {EnemyType::AlienH, Make<AlienLaser>, &BattleSystemParameter::alienHInstanceMax, false, true},
    {EnemyType::ZUR_Base_NoSkill_NoEXWeapon, MakeZur, &BattleSystemParameter::enemyZurInstanceMax, true}};

}

EnemyKind const& EnemyKind::Of(EnemyStats const& stats)
{
    auto const* found = std::ranges::find(kinds, stats.type, &EnemyKind::type);
    if (found == std::end(kinds))
        throw std::runtime_error(fmt::format("Nobody knows how {} fights.", stats.master->Name()));
    return *found;
}

}
