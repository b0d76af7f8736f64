#include "battle/enemies/kinds/EnemyKinds.h"

#include "app/sound/Sounds.h"
#include "battle/enemies/kinds/AlienTank.h"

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

}

std::unique_ptr<EnemyBase> MakeEnemy(EnemyManager& side, EnemyStats const& stats)
{
    switch (stats.type)
    {
    case EnemyType::AlienT: return std::make_unique<AlienTank>(side, stats, ModelOf(stats));
    default: return std::make_unique<AlienTank>(side, stats, ModelOf(stats));
    }
}

Modules::Cue CryOf(EnemyStats const& stats)
{
    auto const name = [&] {
        switch (stats.type)
        {
        case EnemyType::AlienG: return stats.master->modelScale > 2 ? "se_enemy_leader_cry" : "se_enemy_soldier_cry";
        case EnemyType::AlienF: return "se_enemy_leader_cry";
        case EnemyType::AlienD: return "se_enemy_charge_cry";
        case EnemyType::AlienL:
        case EnemyType::AlienH: return "se_enemy_beam_cry";
        default: return "se_enemy_tank_cry";
        }
    }();
    return {"se/battle/enemy", name};
}

}
