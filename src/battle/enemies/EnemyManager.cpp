#include "battle/enemies/EnemyManager.h"

#include "battle/enemies/kinds/EnemyKinds.h"
#include "framework/sound/SoundManagement.h"
#include "platform/Log.h"

namespace ziz::Battle {

Task<> EnemyManager::Init()
{
    spawners.emplace(battle, *this);
    for (auto const* spawner : battle.setup.spawners)
        if (std::ranges::find(kinds, spawner->enemyId, &Kind::battleEnemyId) == kinds.end())
        {
            AddKind(spawner->enemyId);
            if (battle.world)
                co_await NextFrame();
        }
}

void EnemyManager::AddKind(int battleEnemyId)
{
    auto const* row = battle.setup.onlyEnemy ? battle.setup.onlyEnemy : Master::BattleEnemyMaster::GetById(battleEnemyId);
    auto const* master = row ? Master::EnemyMaster::GetById(row->enemyId) : nullptr;
    if (!master)
        throw std::runtime_error(fmt::format("A spawner sends enemy {}, which doesn't exist.", battleEnemyId));

    auto const level = battle.setup.bossrush ? std::optional(battle.setup.bossrushLevel) : std::nullopt;
    auto& kind = kinds.emplace_back(battleEnemyId, std::make_unique<EnemyStats>(*master, row->enemyLevel, level));
    auto const& type = EnemyKind::Of(*kind.stats);
    int const count = std::min(spawners->PlannedCount(battleEnemyId), battle.tuning.*type.mostAtOnce);
    for (int i = 0; i < count; ++i)
    {
        kind.all.push_back(type.make(*this, *kind.stats));
        kind.all.back()->Init();
        kind.free.push_back(kind.all.back().get());
    }
}

bool EnemyManager::Send(Master::BattleSpawnerRecord const& spawner, size_t spawnerIndex, glm::vec3 place)
{
    auto& free = KindOf(spawner.enemyId).free;
    if (free.empty())
        return false;
    auto* enemy = free.back();
    free.pop_back();
    enemy->Reset({.place = place, .spawnerIndex = spawnerIndex, .dropId = spawner.dropId, .life = ++lives});
    onField.push_back(enemy);

    if (battle.world && enemy->IsVisible())
    {
        bool const isLarge = EnemyKind::Of(enemy->Stats()).isLarge;
        battle.effects.Play(isLarge ? "Spawn_Large" : "Spawn", enemy->Position(), {.tint = battle.effects.Dust(), .isVital = true});
        battle.effects.Sound({"se/battle/ui", "se_battle_ui_arrival"});
    }
    return true;
}

void EnemyManager::Update()
{
    if (battle.time.IsPause())
        return;
    for (size_t i = 0; i < onField.size(); ++i)
        try
        {
            static_cast<EnemyBase*>(onField[i])->Update();
        }
        catch (...)
        {
            LogException(std::current_exception(), onField[i]->ObjectName());
        }

    std::erase_if(onField, [this](Enemy* each) {
        if (!each->IsFinish())
            return false;
        auto* enemy = static_cast<EnemyBase*>(each);
        std::ranges::find(kinds, &enemy->Stats(), [](Kind const& kind) { return kind.stats.get(); })->free.push_back(enemy);
        return true;
    });

    if (isEnded || isStopped || battle.time.isSkillPause)
        return;
    spawners->Update(battle.time.Delta());
    if (battle.setup.isIntroBattle && !isFirstLessonTold)
        TellOfFirstEnemies();
}

/// The battle waits until a new player has been told about them.
void EnemyManager::TellOfFirstEnemies()
{
    if (onField.empty() || !static_cast<EnemyBase*>(onField[0])->HasRisen())
        return;
    isFirstLessonTold = true;
    battle.tutorial.state = TutorialState::EnemyAppear_02;
    battle.tutorial.PlayAdv([this] { battle.tutorial.state = TutorialState::Guide1_03; });
}

void EnemyManager::NoticeDead(EnemyBase& enemy)
{
    spawners->CountDead(enemy.Arrival().spawnerIndex);
    battle.conditions.CountDefeat(enemy.Stats().type);
    battle.items.DeadEnemy(enemy.Position(), enemy.Arrival().dropId);
    battle.score.Add(enemy.Stats().enemyId);
}

void EnemyManager::NoticeStopAll(bool isStop)
{
    isStopped = isStop;
    for (auto* enemy : onField)
        enemy->NoticeStopEnemy(isStop, isStop);
}

void EnemyManager::SetPause(bool isOn)
{
    for (auto* enemy : onField)
        static_cast<EnemyBase*>(enemy)->SetPause(isOn);
}

void EnemyManager::ForceStop()
{
    isEnded = true;
    for (auto* enemy : onField)
        static_cast<EnemyBase*>(enemy)->Halt();
}

void EnemyManager::StopSE()
{
    for (auto* enemy : onField)
        static_cast<EnemyBase*>(enemy)->StopSE();
}

}
