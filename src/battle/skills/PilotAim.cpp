#include "battle/skills/PilotAim.h"

#include "battle/Regions.h"
#include "battle/units/Squad.h"
#include "platform/world/Navigation.h"

namespace ziz::Battle {

// By the player's finger

void PilotAim::StartChoice()
{
    isChoosing = isHolding = true;
    hasTouched = false;
    AimAt(unit.Position());
    unit.mover.Stop();

    auto& battle = unit.battle;
    battle.input.StartAim();
    if (!battle.tutorial.IsPlayingTutorial())
        battle.time.SetTimeSlow();
    battle.camera->SetSubTarget(&unit);
    battle.effects.Sound({"se/battle/ui", "se_battle_ui_skill_aim"});
    if (!battle.world)
        return;
    keyBlock.emplace();
    ShowRegion();
}

void PilotAim::ShowRegion()
{
    auto const* row = Master::SkillRegionMaster::GetById(skill.Program().selectRegionDataId);
    if (!row || !skill.IsAimed())
        return;
    region = unit.battle.world->AddChild("SkillRegion");
    MoveRegion();
    // A circle around the unit looks the same wherever the finger points.
    bool const isAround = !skill.IsAimedAtPlace() && row->regionType == AttackRegionType::Circle && row->OffsetPosition() == glm::vec3(0);
    unit.battle.hud->AttachSkillRegion(*region, *row, !isAround);
}

void PilotAim::MoveRegion()
{
    if (!region)
        return;
    auto const place = Place();
    region->transform.SetPosition(place[3]);
    region->transform.SetRotation(glm::quat_cast(place));
}

PilotAim::Choice PilotAim::UpdateChoice()
{
    auto& battle = unit.battle;
    if (battle.tutorial.IsAimHeld())
        return Choice::Open;
    bool const isTouching = battle.input.IsAiming();
    hasTouched = hasTouched || isTouching;
    if (auto const place = battle.input.AimedPlace())
    {
        AimAt(*place);
        MoveRegion();
    }
    LockInside();
    Highlight(true);
    if (isTouching || !hasTouched)
        return Choice::Open;

    bool const isCalledOff = battle.hud->IsCancelSkillReleasePos(unit.UnitNumber(), battle.input.AimPoint()) || (skill.SharesShots() && inside.empty());
    return isCalledOff ? Choice::CalledOff : Choice::Made;
}

void PilotAim::EndChoice()
{
    if (!std::exchange(isChoosing, false))
        return;
    Highlight(false);
    if (region)
        region->Destroy();
}

void PilotAim::CallOff()
{
    if (isHolding)
        unit.battle.camera->SetSubTarget(unit.IsPosession() ? nullptr : unit.battle.units->PosessedUnit());
    Resume();
}

void PilotAim::Resume()
{
    if (!std::exchange(isHolding, false))
        return;
    unit.battle.time.SetBattleTimeScale();
    keyBlock.reset();
}

// By hand or not

void PilotAim::AimAt(glm::vec3 place)
{
    point = skill.IsAimedAtPlace() ? Navigation::Project(place, HUGE_VALF).value_or(place) : place;
    auto const wanted = GroundWay(point - unit.Position());
    way = skill.IsAimed() && wanted != glm::vec3(0) ? wanted : unit.Forward();
}

void PilotAim::Face() const { unit.mover.walker.forward = way; }
glm::mat4 PilotAim::Place() const { return skill.PlaceOfRegion(skill.IsAimedAtPlace() ? point : unit.Position(), way); }

/// Whoever is meant stands out, the others step back, and whose skill it is looks as ever. So do all enemies where it shows no region, or skills find their targets by themselves.
void PilotAim::Highlight(bool isOn) const
{
    using enum SkillHighlightType;
    bool const isShowing = region && !unit.squad.IsAutoSkill;
    for (auto* enemy : unit.battle.enemies->Enemies())
    {
        bool const isMeant = std::ranges::find(inside, Target(enemy)) != inside.end();
        enemy->SetSkillRangeColor(!isOn ? None : !isShowing ? AsEver : isMeant ? InTargetRange : OutRange);
    }
    for (auto* each : unit.squad.ActiveUnits())
        static_cast<ZurUnit&>(*each).look.Highlight(!isOn ? None : each == &unit ? AsEver : OutRange);
}

Targets const& PilotAim::LockInside()
{
    auto const found = skill.MeansEnemies() ? EnemiesIn(unit.battle, skill.TargetRegion(), Place()) : std::vector<Enemy*>();
    inside.assign(found.begin(), found.end());
    skill.Mark(inside);
    return inside;
}

void PilotAim::Release()
{
    skill.Release(inside);
    inside.clear();
}

}
