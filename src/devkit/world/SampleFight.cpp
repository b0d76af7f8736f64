#include "devkit/world/SampleFight.h"

#include "battle/Duel.h"
#include "battle/effects/BattleCameras.h"
#include "battle/enemies/EnemyManager.h"
#include "battle/units/SimpleUnits.h"
#include "devkit/world/SampleBattle.h"
#include "platform/Clock.h"
#include "platform/content/Animator.h"
#include "platform/world/Stage.h"

namespace ziz::devkit {

namespace {

/// Shows a fighter that has no looks of its own.
class Figure : public Component
{
public:
    Battle::PlayerUnit* unit = nullptr;

private:
    void OnLateUpdate() override
    {
        auto& transform = Object().transform;
        bool const isMoving = glm::distance(transform.localPosition, unit->Position()) > 0.02f;
        transform.localPosition = unit->Position();
        transform.localRotation = glm::quatLookAtLH(unit->Forward(), glm::vec3(0, 1, 0));
        auto* animator = Object().Get<Animator>();
        std::string_view const wanted = unit->IsDead() ? "Dead" : unit->IsAttack() ? "LongBlade1" : isMoving ? "Boost" : "Idle";
        if (animator->StateName() != wanted)
            animator->Play(wanted);
    }
};

Task<> Run(Battle::BattleContext& battle, std::optional<Battle::BattleManager>& manager)
{
    bool const isReady = co_await Battle::BattleManager::Prepare(battle);
    if (!isReady)
        co_return;
    manager.emplace(battle);
    manager->OnTransition();
    manager->GameEnter();
}

}

void SampleFight::Start(int stageId, int level)
{
    auto setup = Battle::BattleSetup::OfStage(stageId);
    setup.SetSquad(Battle::FirstSquad(level, level));
    setup.stories.clear();
    auto const background = setup.stage.background.substr(setup.stage.background.find('_') + 1);
    Object().Add<platform::Stage>().stage = StageData::Load(ContentPath(fmt::format("world/stages/{}.tree", background)));

    battle = Make<Battle::BattleContext>(std::move(setup), 7u);
    battle->world = Object();
    battle->units = std::make_unique<Battle::SimpleUnits>(*battle);
    battle->enemies = std::make_unique<Battle::EnemyManager>(*battle);
    battle->camera = std::make_shared<Battle::BattleCameras>(*battle);
    Run(*battle, manager).Forget();

    static constexpr std::string_view models[] = {"zur_1000", "zur_2100", "zur_3000", "zur_1100"};
    for (size_t i = 0; i < battle->units->AllUnits().size(); ++i)
    {
        auto& machine = AddMachine(Object(), models[i % 4], {}, 0, "Idle");
        Arm(machine, "weapon_1001");
        machine.Add<Figure>().unit = battle->units->AllUnits()[i];
    }
}

void SampleFight::OnUpdate()
{
    if (manager)
        manager->Update(GetClock().delta);
}

void SampleFight::OnDestroy()
{
    manager.reset();
    battle = nullptr;
}

}
