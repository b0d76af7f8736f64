#include "SimpleUnits.h"

#include "rules/EnemyDamageCalcParams.h"
#include "rules/Numbers.h"

#include <glm/gtx/norm.hpp>

namespace ziz::Battle {

namespace {

constexpr float BlowTime = 0.7f;  // of one motion of a combo
constexpr float ShotTime = 0.125f;
constexpr float TimeToFall = 0.75f;

}

SimpleUnit::SimpleUnit(SimpleUnits& roster, BattleContext& battle, UnitStats const& stats)
    : roster(roster), battle(battle), stats(stats), record(stats, battle.surroundings, *this),
      position(battle.setup.stage.StartPosition() + glm::vec3(float(stats.unitNumber) * 12 - 30, 0, 0)),
      maxHp(stats.maxHp), currentHp(stats.currentHp), ammo(stats.capacity)
{
}

bool SimpleUnit::IsPosession() const { return roster.Led() == this; }

void SimpleUnit::Update()
{
    if (IsDead() || isStopped)
        return;
    float const seconds = battle.time.Delta();
    record.Update(seconds);
    if (IsGate() || record.IsParalysis())
        return;

    if (coolTime > 0 && (coolTime -= seconds) <= 0)
        ammo = stats.capacity + record.buffs.BulletCount(stats.weaponKind);
    nextBlow -= seconds;

    auto* enemy = FindNearest();
    target = enemy;
    isAttacking = false;
    if (!enemy)
        return;

    float const range = stats.attackRange * record.AttackRangeBuff() + enemy->Radius();
    if (glm::distance2(position, enemy->Position()) > range * range)
        MoveTowards(enemy->Position(), stats.moveSpeed * record.MoveSpeedBuff());
    else if (coolTime <= 0)
        Attack(*enemy);
}

Enemy* SimpleUnit::FindNearest() const
{
    Enemy* nearest = nullptr;
    float least = 0;
    for (auto* enemy : battle.enemies->Enemies())
    {
        if (enemy->IsNotTargeted())
            continue;
        float const distance = glm::distance2(position, enemy->Position());
        if (!nearest || distance < least)
            nearest = enemy, least = distance;
    }
    return nearest;
}

void SimpleUnit::MoveTowards(glm::vec3 place, float speed)
{
    glm::vec3 const way(place.x - position.x, 0, place.z - position.z);
    float const distance = glm::length(way);
    if (distance < 0.01f)
        return;
    forward = way / distance;
    position += forward * std::min(speed * battle.time.Delta(), distance);
}

void SimpleUnit::Attack(Enemy& enemy)
{
    isAttacking = true;
    if (nextBlow > 0)
        return;
    nextBlow = IsMelee() ? BlowTime / std::min(std::max(stats.attackSpeed, 0.1f) + record.MeleeAttackSpeedBuff() - 1, 2.0f)
                         : ShotTime / record.AttackSpeedBuff();

    record.counters.InitDotDamageFlag();
    record.counters.AddUseCount(CalcSkillType::Normal);
    auto result = record.CalcNormalDamage(enemy.Record(), {.attackType = IsMelee() ? CalcAttackType::Melee : CalcAttackType::Ranged});
    if (!result.IsHit)
        battle.hud->PopMiss(enemy.Position());
    else if (enemy.ApplyDamage(result).IsDead)
        ++record.counters.defeatEnemies;
    for (auto const& added : record.GetAddDamages())
        enemy.ApplyDamage(added);
    record.EndAddDamage();
    record.counters.AddUseDotDamage();

    if (--ammo <= 0)
        coolTime = std::max(stats.reload * (1 - record.buffs[SkillParameterKind::ReloadBuff] * 0.01f), 0.01f);
}

DamageResult SimpleUnit::ApplyDamage(DamageResult result)
{
    if (battle.setup.IsMockBattle() || IsDead())
        return {};

    battle.hud->PopDamage(position, result, true);
    record.counters.takenDamages += result.ActualDamageValue;
    currentHp = std::max(currentHp - result.ActualDamageValue, 0);
    if (!IsDead())
        record.CheckBuffStartByHP(float(currentHp) / float(maxHp) * 100);
    record.SetCurrentUserHpParam(maxHp, currentHp);
    battle.hud->SetHPGauge(UnitNumber(), float(currentHp) / float(maxHp));
    if (IsDead())
    {
        result.IsDead = true;
        roster.NoticeDead(*this);
    }
    return result;
}

int SimpleUnit::ChangeHp(int hp, float healRate, bool isAdded)
{
    int healed = 0;
    if (healRate != 0)
        healed = ToInt(std::ceil(float(maxHp) * healRate));
    else if (isAdded)
    {
        int const grown = std::max(stats.baseHp + hp - maxHp, 0);
        maxHp += grown;
        currentHp += grown;
    }
    else
        maxHp -= hp;
    currentHp = std::min(maxHp, currentHp + healed);
    record.SetCurrentUserHpParam(maxHp, currentHp);
    return healed;
}

Task<> SimpleUnits::Init(std::vector<UnitStats> const& squad)
{
    for (auto const& stats : squad)
        if (stats.currentHp > 0)
            units.push_back(std::make_unique<SimpleUnit>(*this, battle, stats));
    if (units.empty())
        throw std::runtime_error("No unit of the squad can fight.");

    for (auto const& unit : units)
    {
        all.push_back(unit.get());
        active.push_back(unit.get());
    }
    for (auto const& unit : units)
        unit->Record().SetBuffAtStartOfBattle();
    for (auto const& unit : units)
        unit->Record().SetBuffAfterParamAtStartOfBattle();
    ChangePlayCharacter(all[0]->UnitNumber());
    co_return;
}

void SimpleUnits::StartActionSetDestination(glm::vec3 destination, std::function<void()> arrived)
{
    startDestination = destination;
    startArrived = std::move(arrived);
}

void SimpleUnits::StartActionUpdate()
{
    bool hasArrived = true;
    for (auto const& unit : units)
    {
        if (unit->IsGate())
            continue;
        unit->MoveTowards({unit->Position().x, 0, startDestination.z}, battle.tuning.startActionMoveSpeed);
        hasArrived &= std::abs(unit->Position().z - startDestination.z) < 1;
    }
    if (hasArrived && startArrived)
        std::exchange(startArrived, nullptr)();
}

void SimpleUnits::Update()
{
    if (isPaused || battle.time.IsPause())
        return;
    for (auto const& unit : units)
        unit->Update();
}

void SimpleUnits::ChangePlayCharacter(int unitNumber)
{
    led = FindActive(unitNumber);
    if (!led && !active.empty())
        led = active[0];
    battle.hud->ChangeControlCharacterUI(led ? led->UnitNumber() : -1);
}

void SimpleUnits::Stop()
{
    for (auto const& unit : units)
        unit->Record().RemoveAbnormalGameEnd();
}

void SimpleUnits::NoticeDead(SimpleUnit& unit)
{
    std::erase(active, &unit);
    lastDead = &unit;
    battle.hud->NoticeDead(unit.UnitNumber());
    battle.timers.After(TimeToFall, [this, &unit] { EndAfterDeath(unit); });
}

/// Another unit takes the lead. The battle is lost with the last one, and with the gate.
void SimpleUnits::EndAfterDeath(SimpleUnit& unit)
{
    bool const isAnyoneLeft = std::ranges::any_of(active, [](auto* other) { return !other->IsGate(); });
    if (unit.IsGate() || !isAnyoneLeft)
        battle.conditions.NoticeWipeOut();
    else if (led == &unit)
        ChangePlayCharacter(-1);
}

}
