#include "battle/flow/BattleModes.h"

#include "master/character/Character.h"
#include "rules/Numbers.h"

namespace ziz::Battle {

void PutGateIn(std::vector<UnitStats>& squad, Master::DefenseBattleRecord const& defense)
{
    if (squad.empty())
        return;
    auto const pilot = squad.back();
    squad.back() = {.unitNumber = pilot.unitNumber,
                    .characterId = pilot.characterId,
                    .nationality = pilot.nationality,
                    .attribute = defense.attribute == AttributeType::NONE ? pilot.attribute : defense.attribute,
                    .attributeCoef = pilot.attributeCoef,
                    .isGate = true,
                    .level = 1,
                    .avoidance = OrDefault(Master::CharacterMaster::GetById(pilot.characterId, 1)).avoidMin,
                    .model = defense.model,
                    .maxHp = defense.hp,
                    .currentHp = defense.hp,
                    .baseHp = defense.hp,
                    .randomProperties = pilot.randomProperties,
                    .pilotPassive = pilot.pilotPassive,
                    .supportPassive = pilot.supportPassive,
                    .zurPassive1 = pilot.zurPassive1,
                    .zurPassive2 = pilot.zurPassive2,
                    .unit = pilot.unit};
}

void BossrushScore::Add(int enemyId)
{
    if (!bossrush)
        return;
    auto const* score = Master::BossrushEnemyScoreMaster::GetByEnemyId(enemyId);
    int const points = score ? score->scorePoint : bossrush->subScorePoint;
    int const percent = level == 100 ? bossrush->lv100 : level == 80 ? bossrush->lv80 : level == 60 ? bossrush->lv60 : 0;
    total += ToInt(float(percent) / 100 * float(points));
}

}
