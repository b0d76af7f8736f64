#include "battle/BattleTuning.h"

namespace ziz::Battle {

int BattleSystemParameter::InstanceMax(EnemyType type) const
{
    switch (type)
    {
    case EnemyType::AlienT: return alienTInstanceMax;
    case EnemyType::AlienG: return alienGInstanceMax;
    case EnemyType::AlienD: return alienDInstanceMax;
    case EnemyType::AlienL: return alienLInstanceMax;
    case EnemyType::AlienF: return alienFInstanceMax;
    case EnemyType::AlienH: return alienHInstanceMax;
    case EnemyType::ZUR_Base_NoSkill_NoEXWeapon: return enemyZurInstanceMax;
    default: return 30;
    }
}

int GetPriority(int weight)
{
    return weight >= 100 ? 2 : std::clamp(98 - weight, 3, 98);
}

}
