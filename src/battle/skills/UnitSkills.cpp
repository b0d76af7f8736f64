#include "battle/skills/UnitSkills.h"

#include "battle/Regions.h"
#include "battle/units/Squad.h"

namespace ziz::Battle {

UnitSkills::UnitSkills(ZurUnit& unit) : pilot(unit, true), zur(unit, false), unit(unit), aim(unit, pilot) {}
UnitSkills::~UnitSkills() { *isAlive = false; }

void UnitSkills::NoticeAttack(int remaining)
{
    pilot.NoticeAttack(remaining);
    zur.NoticeAttack(remaining);
}

void UnitSkills::NoticeHit()
{
    pilot.NoticeHit();
    zur.NoticeHit();
}

IDamageApplicable* UnitSkills::MainTarget() const
{
    auto* enemy = pilot.NearestMeant();
    return enemy ? enemy : zur.NearestMeant();
}

void UnitSkills::Update()
{
    if (unit.IsGate() || unit.IsKnockDown())
        return;
    float const seconds = unit.battle.time.Delta();
    pilot.Cool(seconds);
    if (!unit.IsFrozen())
        zur.Cool(seconds);
    if (IsChoosing())
        UpdateChoice();
    else if (pilot.IsInUse())
        UpdatePilots(seconds);
    if (!std::exchange(isZurLate, false))
        zur.Update(seconds);
    for (auto const* slot : {&pilot, &zur})
        if (slot->IsRunning() && !unit.IsFrozen())
            LookAtTargetOf(*slot);
    UseByItself();
}

/// While the unit is free to move, it looks at whom its skill means. Once all of those have fallen, a ZUR turns to the next.
void UnitSkills::LookAtTargetOf(SkillSlot const& slot) const
{
    if (auto const* enemy = slot.NearestMeant())
    {
        if (!slot.IsMoveRestricted())
            unit.mover.walker.LookAt(enemy->Position());
    }
    else if (&slot == &zur && !zur.Meant().empty())
        if (auto const found = Found(zur); !found.empty())
            unit.mover.walker.LookAt(found[0]->Position());
}

/// Who is in reach, as the skill would be aimed now. One for a place goes at whom the unit fights, or else at the nearest enemy.
Targets UnitSkills::Found(SkillSlot const& slot) const
{
    auto const* enemy = unit.attacker.MainTarget();
    if (!enemy && &slot == &pilot)
        enemy = NearestEnemy(unit.battle, unit.Position());
    auto const place = slot.IsAimedAtPlace() && enemy ? enemy->Position() : unit.Position();
    auto const found = EnemiesIn(unit.battle, slot.TargetRegion(), slot.PlaceOfRegion(place, unit.Forward()));
    return {found.begin(), found.end()};
}

void UnitSkills::UseByItself()
{
    auto& squad = unit.squad;
    bool const isBusy = IsChoosing() || isCutIn || pilot.IsInUse() || zur.IsInUse() || unit.record.IsParalysis();
    if (isBusy || !squad.IsAutoSkill)
        pilot.EndGathering();
    bool const isOthersTurn = squad.IsActivatedSkill() || squad.IsAnyoneSelectRegion() || (squad.IsAnyPilotGathering() && !pilot.IsGathering());
    if (isBusy || isOthersTurn || unit.battle.hud->IsActiveCutin())
        return squad.zurTurns.Leave(unit.UnitNumber());

    bool const isPilotsTurn = squad.IsAutoSkill && pilot.IsReady() && !zur.IsGathering();
    if (!isPilotsTurn || !UsePilots())
        UseZurs();
}

/// One that shares out its shots first gathers whom it locks on. Its unit fights on meanwhile.
bool UnitSkills::IsStillGathering(SkillSlot& slot, Targets const& found)
{
    if (slot.Gather(found, unit.battle.time.Delta()))
        return true;
    if (found.empty())
        slot.EndGathering();
    return found.empty() && slot.SharesShots();
}

/// False if there is nobody for it. What isn't aimed is used as soon as it is ready.
bool UnitSkills::UsePilots()
{
    auto const found = Found(pilot);
    if (found.empty() && !pilot.IsGathering() && pilot.NeedsTargets())
        return false;
    if (IsStillGathering(pilot, found))
        return true;
    aim.AimAt(found.empty() ? unit.Position() : found[0]->Position());
    aim.Face();
    ShowCutIn();
    return true;
}

void UnitSkills::UseZurs()
{
    auto& turns = unit.squad.zurTurns;
    if (!zur.IsReady())
        return turns.Leave(unit.UnitNumber());
    bool const isItsTurn = turns.IsTurnOf(unit.UnitNumber());
    if (turns.IsPausing())
        return;
    auto const found = Found(zur);
    if (found.empty() && !zur.IsGathering())
        return turns.Leave(unit.UnitNumber());
    if (!isItsTurn || IsStillGathering(zur, found))
        return;
    unit.mover.walker.LookAt(found[0]->Position());
    zur.Start(found[0]->Position(), found);
    unit.look.SpeakAttack();
    unit.battle.hud->PlaySkillActivePopup(unit.UnitNumber());
}

// By hand

bool UnitSkills::CanChoose() const
{
    auto const& squad = unit.squad;
    bool const isOthersTurn = squad.IsActivatedSkill() || squad.IsAnyoneSelectRegion() || squad.IsAnyPilotGathering() || squad.IsAvoidanceMoving();
    return pilot.IsReady() && !IsChoosing() && !isCutIn && !unit.IsDead() && !unit.IsKnockDown() && !unit.record.IsParalysis() && !isOthersTurn &&
           !unit.battle.hud->IsActiveCutin() && MeansAnyoneNow();
}

/// While skills are used by themselves, one that goes ahead waits for somebody there, by hand too.
bool UnitSkills::MeansAnyoneNow() const
{
    bool const goesAhead = pilot.IsAimed() && !pilot.IsAimedAtPlace();
    return !unit.squad.IsAutoSkill || unit.battle.setup.isIntroBattle || !goesAhead || !Found(pilot).empty();
}

/// A second tap on the same unit calls it off.
void UnitSkills::Choose()
{
    if (IsChoosing())
        return Cancel();
    if (CanChoose())
        aim.StartChoice();
}

void UnitSkills::UpdateChoice()
{
    auto const choice = aim.UpdateChoice();
    if (choice == PilotAim::Choice::Open)
        return;
    if (choice == PilotAim::Choice::CalledOff)
        return Cancel();
    aim.EndChoice();
    ShowCutIn();
}

void UnitSkills::Cancel()
{
    aim.EndChoice();
    aim.CallOff();
    aim.Release();
}

/// Everyone else is held from the pilot's cut-in to the end of his skill.
void UnitSkills::ShowCutIn()
{
    isCutIn = true;
    unit.mover.Stop();
    unit.squad.HoldForSkill(&unit);
    unit.look.SpeakSkill();
    auto const goOn = [this, alive = isAlive] {
        if (!*alive || !std::exchange(isCutIn, false))
            return;
        aim.Resume();
        RunPilots();
    };
    if (!unit.battle.hud->PlayCharacterSkillCutIn(unit.UnitNumber(), goOn))
        goOn();
}

void UnitSkills::UpdatePilots(float seconds)
{
    pilot.Update(seconds);
    if (unit.squad.IsHolding(unit) && !pilot.HoldsOthers())
        unit.squad.HoldForSkill(nullptr);
}

void UnitSkills::RunPilots()
{
    zur.Stop();
    auto const& targets = aim.LockInside();
    auto const& program = pilot.Program();
    aim.Face();
    unit.battle.camera->ZoomToSkill(unit, {.nearer = &unit, .farther = unit.battle.units->PosessedUnit(), .distance = program.zoomInDistance, .seconds = program.zoomTime, .hold = program.zoomWaitTime});
    pilot.Start(aim.Point(), targets);
    if (!unit.battle.time.IsQuickPlay())
        unit.look.SpeakAttack();
}

void UnitSkills::Stop()
{
    Cancel();
    if (std::exchange(isCutIn, false))
        unit.battle.hud->CancelSkillCutIn();
    pilot.Stop();
    zur.Stop();
    unit.squad.zurTurns.Leave(unit.UnitNumber());
    if (unit.squad.IsHolding(unit))
        unit.squad.HoldForSkill(nullptr);
}

}
