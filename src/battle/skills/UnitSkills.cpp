#include "battle/skills/UnitSkills.h"

#include "battle/Regions.h"
#include "battle/units/Squad.h"
#include "master/character/Sound.h"

namespace ziz::Battle {

UnitSkills::UnitSkills(ZurUnit& unit) : pilot(unit, true), zur(unit, false), unit(unit) {}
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

void UnitSkills::Answer(AnimationEvent const& event)
{
    pilot.Answer(event);
    zur.Answer(event);
}

void UnitSkills::Update()
{
    if (unit.IsGate())
        return;
    float const seconds = unit.battle.time.Delta();
    pilot.Cool(seconds);
    zur.Cool(seconds);
    if (isChoosing)
        UpdateChoice();
    else if (pilot.IsRunning() && !pilot.Update(seconds))
        unit.squad.HoldForSkill(nullptr);
    zur.Update(seconds);
    UseByItself();
    unit.battle.hud->SetSkillGauge(unit.UnitNumber(), pilot.Progress());
    unit.battle.hud->SetZurSkillGauge(unit.UnitNumber(), zur.Progress());
}

/// Who is in reach, as the skill would be aimed now.
std::vector<Enemy*> UnitSkills::Found(SkillSlot const& slot) const
{
    auto const* enemy = unit.attacker.MainTarget();
    auto const place = slot.IsAimedAtPlace() && enemy ? enemy->Position() : unit.Position();
    return EnemiesIn(unit.battle, slot.TargetRegion(), PlaceTowards(place, unit.Forward()));
}

void UnitSkills::UseByItself()
{
    if (isChoosing || isCutIn || pilot.IsRunning() || zur.IsRunning() || unit.IsKnockDown() || unit.record.IsParalysis())
        return;
    if (unit.squad.IsActivatedSkill() || unit.squad.IsAnyoneSelectRegion() || unit.battle.hud->IsActiveCutin())
        return;

    if (unit.squad.IsAutoSkill && pilot.IsReady())
        if (auto const found = Found(pilot); !found.empty())
        {
            aim = found[0]->Position();
            return ShowCutIn();
        }
    if (!zur.IsReady() || unit.squad.IsAnyoneRunsZurSkill())
        return;
    auto const found = Found(zur);
    if (found.empty())
        return;
    unit.mover.walker.LookAt(found[0]->Position());
    zur.Start(unit.Position(), Targets(found.begin(), found.end()));
    unit.look.Speak(&Master::SoundVoiceRecord::battleZurSkill1);
    if (unit.IsPosession())
        unit.battle.hud->PlaySkillActivePopup(unit.UnitNumber(), unit.IsMelee(), true);
    else
        unit.battle.hud->SetWingmanSkillActivePopup(unit.UnitNumber(), true);
}

// By hand

bool UnitSkills::CanChoose() const
{
    return pilot.IsReady() && !isChoosing && !isCutIn && !unit.IsDead() && !unit.IsKnockDown() && !unit.record.IsParalysis() &&
           !unit.squad.IsActivatedSkill() && !unit.squad.IsAnyoneSelectRegion() && !unit.battle.hud->IsActiveCutin();
}

void UnitSkills::Choose()
{
    isRefused = !CanChoose();
    if (isRefused)
        return;
    isChoosing = true;
    hasDragged = false;
    aim = unit.Position();
    unit.mover.Stop();
    unit.battle.time.SetTimeSlow();
    unit.battle.camera->SetSubTarget(&unit);
    unit.battle.hud->ShowTouchAndRelease(true);
    auto const* row = Master::SkillRegionMaster::GetById(pilot.Program().selectRegionDataId);
    if (!unit.battle.world || !row)
        return;
    region = unit.battle.world->AddChild("SkillRegion");
    region->transform.SetPosition(unit.Position());
    unit.battle.hud->AttachSkillRegion(*region, row->regionType, row->regionRange, row->regionWidth);
}

void UnitSkills::UpdateChoice()
{
    auto const touched = unit.battle.input.AimedPlace();
    if (!touched)
    {
        if (!hasDragged)
            return;
        bool const isCalledOff = isRefused || unit.battle.hud->IsCancelSkillReleasePos(unit.UnitNumber(), aim);
        if (isCalledOff)
            return Cancel();
        EndChoice();
        return ShowCutIn();
    }
    if (!std::exchange(hasDragged, true))
    {
        unit.battle.hud->SkipSkillRegionAppearance();
        unit.battle.hud->ShowTouchAndRelease(false);
    }
    aim = *touched;
    unit.mover.walker.LookAt(aim);
    if (region)
    {
        auto const place = AimedPlace();
        region->transform.SetPosition(place[3]);
        region->transform.SetRotation(glm::quat_cast(place));
    }
    unit.battle.enemies->SetSkillRangeColor(LockAimed());
}

glm::mat4 UnitSkills::AimedPlace() const { return PlaceTowards(pilot.IsAimedAtPlace() ? aim : unit.Position(), unit.Forward()); }

Targets UnitSkills::LockAimed()
{
    auto const found = EnemiesIn(unit.battle, pilot.TargetRegion(), AimedPlace());
    Targets inside(found.begin(), found.end());
    unit.battle.lockOns.area.Register(inside, unit.UnitNumber());
    return inside;
}

void UnitSkills::EndChoice()
{
    if (!std::exchange(isChoosing, false))
        return;
    unit.battle.hud->DetachSkillRegion();
    unit.battle.hud->ShowTouchAndRelease(false);
    unit.battle.enemies->ResetSkillRangeColorAll();
    unit.battle.camera->SetSubTarget(nullptr);
    unit.battle.time.SetBattleTimeScale();
    if (region)
        region->Destroy();
}

void UnitSkills::Cancel()
{
    unit.battle.lockOns.area.Release(unit.battle.lockOns.area.Locked(unit.UnitNumber()), unit.UnitNumber());
    EndChoice();
}

/// Everyone else is held from the pilot's cut-in to the end of his skill.
void UnitSkills::ShowCutIn()
{
    isCutIn = true;
    unit.squad.HoldForSkill(&unit);
    unit.look.Speak(&Master::SoundVoiceRecord::battleCharacterSkill, true);
    unit.battle.hud->SetSkillActiveAnim(unit.UnitNumber());
    unit.battle.hud->PlayCharacterSkillCutIn(unit.UnitNumber(), [this, alive = isAlive] {
        if (*alive && std::exchange(isCutIn, false))
            RunPilots();
    });
}

void UnitSkills::RunPilots()
{
    zur.Stop();
    unit.mover.walker.LookAt(aim);
    auto const inside = LockAimed();
    auto const& program = pilot.Program();
    unit.battle.camera->ZoomToSkill(unit, {.nearer = &unit, .farther = nullptr, .distance = program.zoomInDistance, .seconds = program.zoomTime, .hold = program.zoomWaitTime});
    pilot.Start(aim, inside);
}

void UnitSkills::Stop()
{
    Cancel();
    if (std::exchange(isCutIn, false))
        unit.battle.hud->CancelSkillCutIn();
    pilot.Stop();
    zur.Stop();
    if (unit.squad.IsHolding(unit))
        unit.squad.HoldForSkill(nullptr);
}

}
