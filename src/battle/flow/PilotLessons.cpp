#include "battle/flow/PilotLessons.h"

#include "battle/BattleContext.h"
#include "battle/Regions.h"
#include "master/skill/CharacterSkill.h"
#include "master/skill/SkillProgram.h"

namespace ziz::Battle {

namespace {

/// Who is to be led. The lesson goes on without him if he has fallen.
bool IsTutorialPilotFollowing(UnitRoster const& units)
{
    return std::ranges::any_of(units.ActiveUnits(), [](auto const* unit) {
        return unit->Stats().characterId == BattleTutorialManager::TutorialPilotId && !unit->IsPosession();
    });
}

float SkillRange(PlayerUnit const& unit)
{
    constexpr float usual = 60;
    auto const* skill = Master::CharacterSkillMaster::GetById(unit.Stats().pilotSkill.id);
    auto const* program = skill ? Master::SkillProgramMaster::GetSkillData(skill->programId, skill->rank, skill->level) : nullptr;
    auto const* region = program ? Master::SkillRegionMaster::GetById(program->selectRegionDataId) : nullptr;
    return region ? region->regionRange : usual;
}

}

void PilotLessons::Update()
{
    auto const* led = battle.units->PosessedUnit();
    if (!led || isTelling)
        return;
    switch (battle.tutorial.state)
    {
    case TutorialState::ChangePilot_10:
        if (!IsTutorialPilotFollowing(*battle.units) && !battle.hud->IsPlayChangeCutIn())
            TellOfSkill();
        break;
    case TutorialState::PilotSkill_11:
        if (led->IsSkillRegionSelect())
            TellOfAim();
        break;
    case TutorialState::SelectSkillRange_12:
        WatchSkill(*led);
        break;
    default:
        break;
    }
}

void PilotLessons::TellOfSkill()
{
    isTelling = true;
    battle.tutorial.PlayAdv([this] {
        isTelling = false;
        battle.tutorial.state = TutorialState::PilotSkill_11;
    });
}

void PilotLessons::TellOfAim()
{
    if (std::exchange(isAimTold, true))
        return TeachToAim();
    isTelling = true;
    battle.tutorial.PlayAdv([this] {
        isTelling = false;
        TeachToAim();
    });
}

/// From where the unit looks to the nearest enemy.
void PilotLessons::TeachToAim()
{
    battle.tutorial.state = TutorialState::SelectSkillRange_12;
    battle.time.SetTimeSlow();
    battle.input.StartAim();
    auto const* led = battle.units->PosessedUnit();
    if (!led)
        return;
    auto const place = led->Position(), forward = led->Forward();
    auto const enemies = EnemiesIn(battle, Region::Circle(2 * battle.tuning.fieldRadius), PlaceTowards(place, forward));
    if (enemies.empty())
        return;
    float const ahead = SkillRange(*led) / 2;
    battle.hud->ShowGuideTargetPoint(place + forward * ahead, place + GroundWay(enemies[0]->Position() - place) * ahead);
}

/// Who calls it off, or is knocked down, tries again.
void PilotLessons::WatchSkill(PlayerUnit const& led)
{
    bool const isUsing = led.IsViewCharacterSkillCutIn() || led.IsEnableCharacterSkill();
    hasUsedSkill = hasUsedSkill || isUsing;
    if (isUsing || led.IsSkillRegionSelect())
        return;
    if (!hasUsedSkill)
    {
        battle.tutorial.state = TutorialState::PilotSkill_11;
        return;
    }
    isTelling = true;
    battle.tutorial.PlayAdv([this] { battle.tutorial.NoticeFinishTutorial(); });
}

}
