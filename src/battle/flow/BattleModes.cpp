#include "battle/flow/BattleModes.h"

#include "master/character/Character.h"
#include "master/event/BossRushLevels.h"
#include "rules/Numbers.h"

namespace ziz::Battle {

namespace {

/// The last unit's. If nobody else could defend the gate, that of one who has fallen, or a new one beside him.
UnitStats& PlaceForGate(std::vector<UnitStats>& squad)
{
    auto const others = std::span(squad).first(squad.size() - 1);
    if (std::ranges::any_of(others, [](auto const& unit) { return unit.currentHp > 0; }))
        return squad.back();
    if (!others.empty())
        return others.back();
    auto const only = squad.front();
    return squad.emplace_back(UnitStats{.unitNumber = only.unitNumber % data::rt::Group::Size + 1, .characterId = only.characterId, .nationality = only.nationality,
                                        .attribute = only.attribute, .attributeCoef = only.attributeCoef, .unit = only.unit});
}

}

void PutGateIn(std::vector<UnitStats>& squad, Master::DefenseBattleRecord const& defense)
{
    if (squad.empty())
        return;
    auto& place = PlaceForGate(squad);
    auto const pilot = place;
    place = {.unitNumber = pilot.unitNumber,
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
    total += ToInt(float(Master::ScorePercent(*bossrush, level)) / 100 * float(points));
}

}
