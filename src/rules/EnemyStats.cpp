#include "rules/EnemyStats.h"

namespace ziz::Battle {

EnemyStats::EnemyStats(Master::EnemyRecord const& enemy, int ownLevel, std::optional<int> shownLevel)
    : enemyId(enemy.id), type(enemy.type), level(shownLevel.value_or(ownLevel)), attribute(enemy.attribute),
      attributeCoef(enemy.attributeCoef), criticalRate(enemy.criticalRate), criticalDamage(enemy.criticalDamage),
      abnormalStatusMin(enemy.abnormalStastusMin), abnormalStatusMax(enemy.abnormalStastusMax),
      skillSetGroupId(enemy.enemySkillSetGroupId), actions(enemy.ActionSet()), master(&enemy)
{
    auto grown = [&](int min, int max) { return enemy.AtLevel(ownLevel, min, max); };
    hp = grown(enemy.hpMin, enemy.hpMax);
    attack = grown(enemy.attackMin, enemy.attackMax);
    defence = grown(enemy.defenceMin, enemy.defenceMax);
    specialDefence = grown(enemy.specialDefenceMin, enemy.specialDefenceMax);
    hit = grown(enemy.hitMin, enemy.hitMax);
    avoid = grown(enemy.avoidMin, enemy.avoidMax);
    abnormalStatus = grown(enemy.abnormalStastusMin, enemy.abnormalStastusMax);
    abnormalStatusRegist = grown(enemy.abnormalStastusRegistMin, enemy.abnormalStastusRegistMax);
    shield = grown(enemy.shieldMin, enemy.shieldMax);
}

}
