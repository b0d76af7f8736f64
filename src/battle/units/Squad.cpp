#include "battle/units/Squad.h"

#include "battle/Regions.h"
#include "battle/units/Formation.h"
#include "data/quest/SquadRules.h"
#include "master/character/Sound.h"
#include "utility/Sequences.h"

namespace ziz::Battle {

namespace {

constexpr float TimeToFall = 0.75f;      // before nothing is left of it and another unit takes the lead
constexpr float GateFallTime = 1.5f;

/// Of those who fight.
float Average(std::vector<UnitStats> const& squad, float UnitStats::*value)
{
    float sum = 0;
    int count = 0;
    for (auto const& stats : squad)
        if (!stats.isGate && stats.currentHp > 0)
            sum += stats.*value, ++count;
    return sum / float(std::max(count, 1));
}

/// Those on the ground: where it is, and how far the led one reaches.
void ShowMarks(ZurUnit const& unit, bool isShown)
{
    for (auto const* name : {"UnitMark", "RangeMark"})
        if (auto* mark = unit.Object() ? unit.Object()->Find(name) : nullptr)
            mark->SetActive(isShown && (unit.IsPosession() || mark->name == "UnitMark"));
}

}

Squad::Squad(BattleContext& battle) : shots(battle), areas(battle), avoidances(battle), battle(battle)
{
    IsAutoMove = battle.setup.isAutoMove;
    IsAutoSkill = battle.setup.isAutoSkill;
}

Squad::~Squad() = default;

Task<> Squad::Init(std::vector<UnitStats> const& squad)
{
    baseSpeed = Average(squad, &UnitStats::moveSpeed);
    followSpeed = Average(squad, &UnitStats::followSpeed);

    auto const start = battle.setup.stage.StartPosition();
    auto const way = GroundWay(battle.setup.stage.EndPosition() - start);
    auto const forward = way == glm::vec3(0) ? glm::vec3(0, 0, 1) : way;
    auto const count = size_t(std::ranges::count_if(squad, [](auto const& stats) { return stats.currentHp > 0; }));
    int place = 0;
    for (auto const& stats : squad)
    {
        if (stats.currentHp <= 0)
            continue;
        if (stats.isGate)
        {
            auto const& gate = *battle.setup.defense;
            glm::vec3 const position(gate.positionX, gate.positionY, gate.positionZ);
            auto const inward = GroundWay(-position);
            units.push_back(std::make_unique<ZurUnit>(*this, stats, position, inward == glm::vec3(0) ? -forward : inward));
            continue;
        }
        auto const offset = place > 0 ? FormationOffset(count, place, battle.tuning.diamondFormationDiagonalSize, forward) : glm::vec3(0);
        units.push_back(std::make_unique<ZurUnit>(*this, stats, start + offset, forward));
        ++place;
    }
    if (units.empty())
        throw std::runtime_error("No unit of the squad can fight.");

    for (auto const& unit : units)
    {
        all.push_back(unit.get());
        active.push_back(unit.get());
    }
    auto const* leader = FirstWith(squad, 1, &UnitStats::unitNumber);
    if (leader && data::rt::LeadsLevels(leader->unit))
        for (auto const& unit : units)
            unit->record.SetLeaderLevelSync(leader->attribute, leader->level);
    for (auto const& unit : units)
        unit->record.SetBuffAtStartOfBattle();
    for (auto const& unit : units)
        unit->record.SetBuffAfterParamAtStartOfBattle();
    ChangePlayCharacter(-1);
    co_return;
}

// The flight to the place where the battle starts

void Squad::StartActionSetDestination(glm::vec3 destination, std::function<void()> arrived)
{
    startPlace = glm::vec3(destination.x, 0, destination.z);
    startArrived = std::move(arrived);
    for (auto const& unit : units)
    {
        ShowMarks(*unit, false);
        if (unit->IsGate())
            unit->motion.Play("Start");
    }
}

/// Who has arrived still moves where he stands.
void Squad::StartActionUpdate()
{
    bool isFlying = false;
    for (auto const& unit : units)
    {
        if (startPlace && !unit->IsGate())
            isFlying |= unit->mover.Fly(unit->IsPosession() ? *startPlace : FormationPlace(*unit, *startPlace));
        unit->motion.Step(battle.time.Delta());
        unit->look.Update(battle.time.Delta(), isFlying, unit->attacker.Reach());
        unit->look.Place(unit->Position(), unit->Forward());
    }
    if (battle.setup.defense)
        battle.camera->DefenseBattleStartUpdate();
    if (isFlying || !startPlace)
        return;
    startPlace.reset();
    for (auto const& unit : units)
    {
        ShowMarks(*unit, true);
        unit->companion = Companion::Of(*unit);
    }
    if (startArrived)
        std::exchange(startArrived, nullptr)();
}

// The fight

void Squad::Update()
{
    if (battle.conditions.IsGameEnd())
        return shots.Update(battle.time.Delta());
    jump.UpdateChoice();
    bool const isHeld = isPaused || battle.time.IsPause();
    if (std::exchange(wasHeld, isHeld) != isHeld)
        for (auto const& unit : units)
            unit->look.HoldSounds(isHeld);
    if (isHeld)
        return;
    UpdateKeepDistance();
    zurTurns.Update(battle.time.Delta(), IsAnyoneRunsZurSkill());
    for (auto const& unit : units)
    {
        if (holder && holder != unit.get())
            unit->motion.Freeze(true);
        else
            unit->Update();
    }
    UpdateAvoidances();
    if (battle.hitStops.IsGameStopped())
        return;
    shots.Update(battle.time.Delta());
    areas.Update(battle.time.Delta());
}

void Squad::UpdateAvoidances()
{
    jump.Update();
    bool const isHeld = IsActivatedSkill() || IsAnyoneSelectRegion() || battle.hud->IsActiveCutin() || jump.IsRunning();
    avoidances.Update(battle.time.Delta(), isHeld);
}

void Squad::UpdateKeepDistance()
{
    constexpr float Far = 1000;
    float blade = Far, gun = Far, sight = Far;
    FightingStyle const* style = nullptr;
    for (auto const& unit : units)
    {
        if (unit->IsDead() || unit->IsGate())
            continue;
        sight = std::min(sight, unit->stats.targetRange);
        if (unit->IsCooling())
            continue;
        float& reach = unit->stats.IsMelee() ? blade : gun;
        reach = std::min(reach, unit->stats.attackRange);
        style = unit->attacker.Style() ? unit->attacker.Style() : style;
    }
    hasBlades = blade < Far;
    keepDistance = style ? style->sight : hasBlades ? blade : gun < Far ? gun : sight;
}

ZurUnit* Squad::Leader() const
{
    auto const found = std::ranges::find_if(units, [](auto const& unit) { return unit->IsPosession(); });
    return found == units.end() ? nullptr : found->get();
}

glm::vec3 Squad::FormationPlace(ZurUnit const& unit, glm::vec3 leader) const
{
    auto const* first = Leader();
    return leader + FormationOffset(active.size(), unit.LiveId(), battle.tuning.diamondFormationDiagonalSize, first ? first->Forward() : unit.Forward());
}

float Squad::SpeedOf(ZurUnit const& unit) const { return baseSpeed + (unit.IsPosession() ? 0 : followSpeed); }

// Skills

void Squad::HoldForSkill(ZurUnit const* user)
{
    holder = user;
    battle.time.isSkillPause = user != nullptr;
    battle.effects.Hold(battle.time.isSkillPause);
    shots.onlyOwner = areas.onlyOwner = user ? user->UnitNumber() : 0;
    for (auto const& unit : units)
        if (unit->companion)
            unit->companion->Hold(battle.time.isSkillPause);
}

bool Squad::IsAnyoneSelectRegion() const
{
    return std::ranges::any_of(active, [](auto const* unit) { return unit->IsSkillRegionSelect(); });
}

bool Squad::IsAnyoneRunsZurSkill() const
{
    return std::ranges::any_of(active, [](auto const* unit) { return unit->IsEnableZurSkill(); });
}

bool Squad::IsAnyPilotGathering() const
{
    return std::ranges::any_of(units, [](auto const& unit) { return unit->skills.pilot.IsGathering(); });
}

// Who leads

void Squad::ChangePlayCharacter(int unitNumber)
{
    auto const canLead = [](auto const& unit) { return !unit->IsDead() && !unit->IsGate(); };
    auto found = std::ranges::find_if(units, [&](auto const& unit) { return unit->UnitNumber() == unitNumber && canLead(unit); });
    if (found == units.end())
        found = std::ranges::find_if(units, canLead);
    SetLeader(found == units.end() ? nullptr : found->get());
    battle.camera->SetSubTarget(nullptr);
}

void Squad::SetLeader(ZurUnit const* leader)
{
    int place = 0;
    for (auto const& unit : units)
    {
        bool const canStand = !unit->IsDead() && !unit->IsGate();
        if (canStand && unit->IsKnockDown())
            unit->mover.StandUp();
        unit->SetPlace(!canStand ? -1 : unit.get() == leader ? 0 : ++place);
    }
    for (auto const& unit : units)
        if (!unit->IsDead())
            unit->mover.ReturnToFormation();
}

// The fallen

void Squad::NoticeDead(ZurUnit& unit)
{
    std::erase(active, &unit);
    lastDead = &unit;
    ShowMarks(unit, false);
    avoidances.KeepOf(unit);
    battle.timers.After(TimeToFall, [this, &unit] {
        if (!unit.IsGate())      // its ruin stands
            unit.look.Hide();
        EndAfterDeath(unit);
    });
}

/// Another unit takes the lead. The battle is lost with the last one, and with the gate.
void Squad::EndAfterDeath(ZurUnit& unit)
{
    if (battle.conditions.IsGameEnd())
        return;
    bool const isAnyoneLeft = std::ranges::any_of(active, [](auto* other) { return !other->IsGate(); });
    if (isAnyoneLeft)        // else the defeat brings the same signal at once
    {
        battle.host->PlaySound(BattleSound::Lose);
        unit.look.Speak(&Master::SoundVoiceRecord::battleUnableFight);
    }
    if (unit.IsGate())
    {
        battle.camera->SetSubTarget(&unit);
        battle.timers.After(GateFallTime, [this] { battle.conditions.NoticeWipeOut(); });
    }
    else if (!isAnyoneLeft)
        battle.conditions.NoticeWipeOut();
    else if (unit.IsPosession())
    {
        battle.effects.Sound({"se/battle/ui", "se_battle_ui_change"});
        ChangePlayCharacter(-1);
    }
}

void Squad::Stop()
{
    HoldForSkill(nullptr);
    jump.Close();
    shots.Disarm();
    areas.Clear();
    for (auto const& unit : units)
        unit->Halt();
}

}
