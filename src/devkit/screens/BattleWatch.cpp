#include "devkit/screens/BattleWatch.h"

#include "battle/BattleContext.h"
#include "battle/enemies/EnemySide.h"
#include "battle/units/UnitRoster.h"
#include "devkit/world/SampleBattle.h"
#include "rules/PlayerDamageCalcParams.h"

namespace ziz::devkit {

using namespace Battle;

void BattleWatch::Start(BattleContext& watched, LaunchOptions const& wanted)
{
    battle = watched;
    options = wanted;
    battle->hud->Add(*this);
}

void BattleWatch::PopDamage(IDamageApplicable const& struck, DamageResult const& hit, bool isTakenByUnit)
{
    if (isTakenByUnit ? !options.EnablePlayerDamageLog : !options.EnableEnemyDamageLog)
        return;
    Log("{} loses {} of {}, barriers take {}{}{}{}", struck.ObjectName(), hit.ActualDamageValue, struck.MaxHp(), hit.ActualBarrierDamageValue,
        hit.IsCritical ? ", critical" : "", hit.IsSkill ? ", by a skill" : "", hit.IsDot ? ", by a state" : "");
}

void BattleWatch::Update()
{
    if (options.EnableBuffLog)
        LogBuffs();
    if (!options.CollisionVisible)
        return;
    for (auto const& unit : battle->units->AllUnits())
        MarkSize(*unit);
    for (auto const* enemy : battle->enemies->Enemies())
        MarkSize(*enemy);
}

void BattleWatch::LogBuffs()
{
    for (auto const& unit : battle->units->AllUnits())
        for (auto const& kind : NamesOf(SkillParameterKind()))
        {
            if (kind.value == SkillParameterKind::NoOperation)
                continue;
            float const sum = unit->Record().buffs[SkillParameterKind(kind.value)];
            if (float const before = std::exchange(buffs[{unit->UnitNumber(), kind.name}], sum); before != sum)
                Log("unit {}: {} {} -> {}", unit->UnitNumber(), kind.name, before, sum);
        }
}

/// Once: it moves with its fighter.
void BattleWatch::MarkSize(IDamageApplicable const& fighter)
{
    auto* object = fighter.Object();
    if (!object || !marked.insert(object).second)
        return;
    auto& mark = PlayEffect(*object, "Aim_Circle", glm::vec3(0), {1, 0.3f, 0.2f, 1}).Object();
    mark.transform.localScale = glm::vec3(fighter.Radius() / object->transform.localScale.x);
}

}
