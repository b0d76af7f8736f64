#include "battle/flow/BattleReport.h"

#include "battle/BattleContext.h"
#include "rules/Numbers.h"
#include "rules/PlayerDamageCalcParams.h"

namespace ziz::Battle {

namespace {

CharacterReport ReportOf(PlayerUnit& fighter)
{
    auto const& unit = fighter.Stats();
    auto const& counters = fighter.Record().counters;
    CharacterReport report(unit);
    report.KillCount = counters.defeatEnemies;
    report.TotalDamageSuffered = counters.takenDamages;

    auto add = [&](ReportOriginAttackKind kind, int id, CalcSkillType cause) {
        auto const place = size_t(cause);
        report.Add(kind, id, {counters.appliedDamages[place], counters.usedCounts[place], counters.missCounts[place], counters.appliedHeals[place]});
    };
    using enum ReportOriginAttackKind;
    add(Normal, unit.weaponKind, CalcSkillType::Normal);
    add(CharacterSkill, unit.pilotSkill.skillId, CalcSkillType::PilotSkill);
    add(ZURSkill, unit.zurSkill.skillId, CalcSkillType::ZURSkill);
    add(ExtendedWeapon, unit.extendedWeapons.empty() ? 0 : unit.extendedWeapons[0].skillId, CalcSkillType::ExWeapon);
    add(UniqueExtendedWeapon, unit.uniqueExtendedWeapon.skillId, CalcSkillType::UniqExWeapon);
    add(Others, 0, CalcSkillType::Others);
    add(PassiveExWeapon, 0, CalcSkillType::Vorlakin);
    report.Add(PassiveExWeapon, 0, {.passiveExWeaponName = counters.passiveExWeaponName});
    return report;
}

BattleReport::Unit Survivor(PlayerUnit& fighter)
{
    int const max = fighter.Stats().baseHp + fighter.Record().HPUp();
    return {fighter.UnitNumber(), max, max + fighter.CurrentHp() - fighter.MaxHp(), fighter.CurrentHp() < 1};
}

/// Four units with all their hit points double the score.
int ScoreBonus(BattleContext& battle, int score)
{
    int64_t current = 0, max = 0;
    for (auto* unit : battle.units->AllUnits())
    {
        current += unit->CurrentHp();
        max += unit->MaxHp();
    }
    if (max == 0)
        return 0;
    float const ratio = std::floor(float(current) / float(max) * 1000) / 1000;
    return ToInt(float(battle.units->AllUnits().size()) * 0.25f * (ratio * float(score)));
}

}

BattleReport MakeReport(BattleContext& battle)
{
    BattleReport report{.status = battle.conditions.Result(),
                        .questType = battle.setup.questType,
                        .areAllEnemiesGone = battle.enemies->IsEnded(),
                        .objectives = battle.conditions.Objectives(),
                        .clearTime = battle.time.ClearTime()};
    for (auto const& unit : battle.setup.squad)
    {
        // Whoever made room for a gate has done nothing, and stays as he was.
        auto* fighter = unit.isGate ? nullptr : battle.units->Find(unit.unitNumber);
        report.damage.CharacterReports.push_back(fighter ? ReportOf(*fighter) : CharacterReport(unit));
        if (fighter)
            report.units.push_back(Survivor(*fighter));
    }
    report.score = battle.score.Total();
    if (report.status == ResultStatus::Win)
        report.scoreBonus = ScoreBonus(battle, report.score);
    return report;
}

}
