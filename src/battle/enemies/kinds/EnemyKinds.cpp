#include "battle/enemies/kinds/EnemyKinds.h"

#include "app/sound/Sounds.h"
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

std::unique_ptr<EnemyBase> MakeZur(EnemyManager& side, EnemyStats const& stats)
{
    if (stats.actions.empty())
        LogWarning("{} has no attacks: it will only follow the player's units.", stats.master->Name());
    if (Master::OrDefault(Master::WeaponMaster::GetById(stats.master->weaponId)).majorKind == WeaponMajorKind::Melee)
        return std::make_unique<BladeZur>(side, stats);
    return std::make_unique<GunZur>(side, stats);
}

}

std::unique_ptr<EnemyBase> MakeEnemy(EnemyManager& side, EnemyStats const& stats)
{
    switch (stats.type)
    {
    case EnemyType::AlienT: return std::make_unique<AlienTank>(side, stats, ModelOf(stats));
    case EnemyType::AlienG: return std::make_unique<AlienGrappler>(side, stats, ModelOf(stats));
    case EnemyType::AlienF: return std::make_unique<AlienFortress>(side, stats, ModelOf(stats));
    case EnemyType::AlienD: return std::make_unique<AlienDestroyer>(side, stats, ModelOf(stats));
    case EnemyType::AlienL:
    case EnemyType::AlienH: return std::make_unique<AlienLaser>(side, stats, ModelOf(stats));
    case EnemyType::ZUR_Base_NoSkill_NoEXWeapon: return MakeZur(side, stats);
    default: throw std::runtime_error(fmt::format("Nobody knows how {} fights.", stats.master->Name()));
    }
}

Modules::Cue CryOf(EnemyStats const& stats)
{
    auto const name = [&] {
        switch (stats.type)
        {
        case EnemyType::AlienG: return "se_enemy_soldier_cry";
        case EnemyType::AlienF: return "se_enemy_leader_cry";
        case EnemyType::AlienD: return "se_enemy_charge_cry";
        case EnemyType::AlienL:
        case EnemyType::AlienH: return "se_enemy_beam_cry";
        default: return "se_enemy_tank_cry";
        }
    }();
    if (stats.type == EnemyType::ZUR_Base_NoSkill_NoEXWeapon)
        return {"se/battle/zur", "se_zur_engine_start"};
    return {"se/battle/enemy", name};
}

}
