#include "devkit/world/TestRange.h"

#include "battle/Duel.h"
#include "master/skill/CharacterSkill.h"
#include "master/skill/SkillProgram.h"
#include "master/skill/ZurSkill.h"

#include <set>

namespace ziz::devkit {

using namespace Battle;

namespace {

using Spawners = std::vector<Master::BattleSpawnerRecord>;

void Add(Spawners& rows, float distance, float radius, int count)
{
    int const enemy = Master::BattleEnemyMaster::GetAllRecords()[0]->id;
    rows.push_back({.id = int(rows.size()) + 1, .enemyId = enemy, .position_z = distance, .radius = radius, .durationMin = 1, .durationMax = 1,
                    .intervalMin = 1, .intervalMax = 1, .countMin = count, .countMax = count});
}

/// One alone, or groups at all distances, the nearest within a blade's reach.
Spawners const& Dummies(float alone)
{
    static std::map<float, Spawners> made;
    auto& rows = made[alone];
    if (!rows.empty())
        return rows;
    if (alone > 0)
        Add(rows, alone, 0, 1);
    else
        for (auto const& [distance, radius, count] : {std::tuple(18.0f, 5.0f, 3), {36.0f, 9.0f, 4}, {60.0f, 12.0f, 4}, {84.0f, 12.0f, 4}})
            Add(rows, distance, radius, count);
    return rows;
}

template <class Skills>
auto const* SkillOf(int program) { return Skills::First(&Skills::Record::programId, program); }

/// Counts what only skills and extended weapons do.
struct Counter : BattleHud
{
    void PopDamage(IDamageApplicable const& struck, DamageResult const& hit, bool isTakenByUnit) override
    {
        if (isTakenByUnit || !hit.IsSkill || hit.IsDot)
            return;
        ++result.hits;
        result.damage += hit.ActualDamageValue;
        places.emplace(struck.Position().x, struck.Position().z);
        result.enemies = int(places.size());
    }

    TrialResult result;
    std::set<std::pair<float, float>> places;
};

}

std::string Trial::Name() const
{
    if (kind != TrialKind::Weapon)
        return fmt::format("{} {}", ToString(kind), number);
    auto const* row = Master::ExtendedWeaponMaster::GetById(number);
    return std::string(row ? ToString(row->programId) : "nothing");
}

std::vector<Trial> Trial::All()
{
    std::vector<Trial> all;
    for (auto const* weapon : Master::ExtendedWeaponMaster::GetAllRecords())
        all.push_back({TrialKind::Weapon, weapon->id});
    for (auto const* program : Master::SkillProgramMaster::Where(&Master::SkillProgramRecord::rank, 1))
        all.push_back({program->skillType == Skill::Data::SkillType::Character ? TrialKind::Pilot : TrialKind::Zur, program->skillId});
    return all;
}

BattleSetup Trial::Setup(float alone) const
{
    auto const* weapon = kind == TrialKind::Weapon ? Master::ExtendedWeaponMaster::GetById(number) : nullptr;
    bool const isMelee = weapon && weapon->weaponKind == WeaponMajorKind::Melee;
    auto squad = FirstSquad(30, 10);
    auto unit = *std::ranges::find(squad, isMelee, &UnitStats::IsMelee);
    unit.unitNumber = 1;
    unit.hit = 1000;             // no hit is left to chance
    unit.pilotSkill = unit.zurSkill = unit.uniqueExtendedWeapon = {};
    unit.extendedWeapons.clear();
    if (weapon)
        unit.extendedWeapons = {StatsOf(*weapon)};
    else if (auto const* pilots = kind == TrialKind::Pilot ? SkillOf<Master::CharacterSkillMaster>(number) : nullptr)
        unit.pilotSkill = StatsOf(*pilots);
    else if (auto const* zurs = kind == TrialKind::Zur ? SkillOf<Master::ZurSkillMaster>(number) : nullptr)
        unit.zurSkill = StatsOf(*zurs);
    else
        throw std::runtime_error(fmt::format("There is no {} {}.", ToString(kind), number));

    auto setup = BattleSetup::OfStage(1011);
    setup.questType = QuestType::Mock;
    setup.stage.startPosX = setup.stage.endPosX = setup.stage.endPosZ = 0;
    setup.stage.startPosZ = -30;
    setup.stories.clear();
    setup.spawners.clear();
    for (auto const& row : Dummies(alone))
        setup.spawners.push_back(&row);
    setup.isAutoSkill = true;
    setup.SetSquad({unit});
    return setup;
}

bool Trial::IsRunning(BattleContext const& battle) const
{
    if (battle.units->AllUnits().empty())
        return false;
    auto const& unit = *battle.units->AllUnits()[0];
    return kind == TrialKind::Weapon ? unit.IsEnableExpandWeapon() : kind == TrialKind::Pilot ? unit.IsEnableCharacterSkill() : unit.IsEnableZurSkill();
}

TrialResult Try(Trial const& trial, uint32_t seed, float alone)
{
    constexpr float Longest = 90, Aftermath = 3;
    auto const counter = std::make_shared<Counter>();
    Duel duel(trial.Setup(alone), seed, std::make_shared<BattleHost>(), counter);
    duel.Battle().units->IsAutoMove = false;
    auto& result = counter->result;
    auto stepUntil = [&](bool isRunning) {
        while (trial.IsRunning(duel.Battle()) != isRunning && duel.Time() < Longest)
            duel.Step();
        return duel.Time() < Longest ? duel.Time() : -1;
    };

    result.start = stepUntil(true);
    if (result.start < 0)
        return result;
    float const end = stepUntil(false);
    result.seconds = end < 0 ? -1 : end - result.start;
    for (float const last = duel.Time() + Aftermath; duel.Time() < last;)
        duel.Step();
    return result;
}

}
