#include "battle/flow/MovementLesson.h"

#include "battle/BattleContext.h"

namespace ziz::Battle {

void MovementLesson::Update()
{
    auto const* unit = battle.units->PosessedUnit();
    if (isTelling || !unit || !battle.tutorial.IsGuideState())
        return;
    if (!goal)
        Begin();

    float const near = battle.tuning.adjustGoalRange;
    auto const away = glm::abs(unit->Position() - *goal);
    if (unit->IsMoving() && away.x <= near && away.z <= near)
        return End();
    if (!unit->IsMoving() && !standsFor)
        standsFor = 0;
    if (standsFor && battle.tuning.guideElapsedTime > 0 && (*standsFor += battle.time.Delta()) >= battle.tuning.guideElapsedTime)
        End();
}

void MovementLesson::Begin()
{
    auto const& tuning = battle.tuning;
    auto const way = battle.tutorial.state == TutorialState::Guide1_03 ? tuning.guidPos1 : tuning.guidPos2;
    auto const place = battle.units->PosessedUnit()->Position();
    goal = place + glm::vec3(way.x, 0, way.z);
    battle.hud->ShowTargetPoint(*goal);
}

void MovementLesson::End()
{
    isTelling = true;
    battle.tutorial.PlayAdv([this] {
        auto& state = battle.tutorial.state;
        state = state == TutorialState::Guide1_03 ? TutorialState::Guide2_04 : TutorialState::FreeBattle1_05;
        battle.input.isTutorialInput = false;
        isTelling = false;
        goal.reset();
        standsFor.reset();
    });
}

}
