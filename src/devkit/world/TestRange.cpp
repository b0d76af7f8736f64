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

void Add(Spawners& rows, int enemy, float distance, float radius, int count)
{
    rows.push_back({.id = int(rows.size()) + 1, .enemyId = enemy, .position_z = distance, .radius = radius, .durationMin = 1, .durationMax = 1,
                    .intervalMin = 1, .intervalMax = 1, .countMin = count, .countMax = count});
}

/// One alone, or groups at all distances, the nearest within a blade's reach.
Spawners const& Dummies(float alone, int level)
{
    static std::map<std::pair<float, int>, Spawners> made;
    auto& rows = made[{alone, level}];
    if (!rows.empty())
        return rows;
    auto const distanceTo = [level](auto const* row) { return std::abs(row->enemyLevel - level); };
    int const enemy = (*std::ranges::min_element(Master::BattleEnemyMaster::GetAllRecords(), {}, distanceTo))->id;
    if (alone > 0)
        Add(rows, enemy, alone, 0, 1);
    else
        for (auto const& [distance, radius, count] : {std::tuple(18.0f, 5.0f, 3), {36.0f, 9.0f, 4}, {60.0f, 12.0f, 4}, {84.0f, 12.0f, 4}})
            Add(rows, enemy, distance, radius, count);
    return rows;
}

/// The unit before enemies of this level.
BattleSetup SetupBefore(UnitStats const& unit, float alone, int level = 1)
{
    auto setup = BattleSetup::OfStage(1011);
    setup.questType = QuestType::Mock;
    setup.stage.startPosX = setup.stage.endPosX = setup.stage.endPosZ = 0;
    setup.stage.startPosZ = -30;
    setup.stories.clear();
    setup.spawners.clear();
    for (auto const& row : Dummies(alone, level))
        setup.spawners.push_back(&row);
    setup.isAutoSkill = true;
    setup.SetSquad({unit});
    return setup;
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

    return SetupBefore(unit, alone);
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

namespace {

struct Sum : BattleHud
{
    void PopDamage(IDamageApplicable const&, DamageResult const& hit, bool isTakenByUnit) override { damage += isTakenByUnit ? 0 : hit.ActualDamageValue; }

    int64_t damage = 0;
};

/// A pilot who can have that level, in the first machine that has the skill, as far limit-broken as he is.
UnitStats UserOf(int zurSkill, int level)
{
    auto const* pilot = Master::CharacterMaster::First([&](auto const& row) { return row.levelMax >= level; });
    auto const* zur = Master::ZurMaster::First([&](auto const& row) {
        return pilot && row.zurSkillId == zurSkill && row.exceedLimitStage == pilot->exceedLimitStage;
    });
    if (!zur)
        throw std::runtime_error(fmt::format("Nobody has skill {} at level {}.", zurSkill, level));
    auto unit = StatsOf(*pilot, level, *zur, Master::OrDefault(Master::WeaponMaster::GetById(zur->defaultWeaponId)), 1 + level / 5);
    unit.unitNumber = 1;
    unit.pilotSkill = {};
    return unit;
}

}

float WorthOfSkill(int zurSkill, int level, float alone)
{
    constexpr float Seconds = 240;
    constexpr uint32_t Seeds = 8;
    auto unit = UserOf(zurSkill, level);
    auto const damage = [&] {
        auto const sum = std::make_shared<Sum>();
        for (uint32_t seed = 1; seed <= Seeds; ++seed)
        {
            Duel duel(SetupBefore(unit, alone, level), seed, std::make_shared<BattleHost>(), sum);
            duel.Battle().units->IsAutoMove = alone == 0;    // where it stands would matter more
            while (duel.Time() < Seconds)
                duel.Step();
        }
        return float(sum->damage);
    };
    float const with = damage();
    unit.zurSkill = {};
    return with / damage();
}

}
