#include "battle/enemies/kinds/AlienDestroyer.h"

#include "app/sound/Sounds.h"
#include "battle/BattleContext.h"

#include <glm/gtx/norm.hpp>

namespace ziz::Battle {

namespace {

constexpr int TackleKind = 1;

constexpr float LongestRun = 6, BrakeTime = 0.8f;
constexpr float BrakeBefore = 7000;      // squared distance to its target

Modules::Cue const cryCue{"se/battle/enemy", "se_enemy_charge_cry"}, runCue{"se/battle/enemy", "se_enemy_charge_attack"},
    brakeCue{"se/battle/enemy", "se_enemy_charge_brake"};

HitStopParameter const ramming{.isStopOpponent = true, .hitStopDuration = 0.12f, .shakeParam = {.duration = 0.35f, .magnitude = 8}};

/// Slow, fast, slow: as something heavy turns.
float EaseInOutCirc(float x)
{
    return x < 0.5f ? (1 - std::sqrt(1 - 4 * x * x)) / 2 : (std::sqrt(std::max(1 - (2 - 2 * x) * (2 - 2 * x), 0.0f)) + 1) / 2;
}

}

AlienDestroyer::AlienDestroyer(EnemyManager& side, EnemyStats const& stats, std::string_view model) : EnemyBase(side, stats, model)
{
    warning = Hang("Warn_Dash", {}, {.isVital = true});
    dash = Hang("Dash", {}, {.scale = scale, .tint = {0.4f, 0.75f, 1, 1}});
    brake = Hang("Brake", {}, {.scale = scale});
}

std::unique_ptr<EnemyAct> AlienDestroyer::MakeAct(Master::EnemyActionSetRecord const& row)
{
    if (row.attackKind != TackleKind)
        return nullptr;
    auto made = std::make_unique<EnemyAct>(row, [this] { return Charge(); });
    auto const blow = BlowOf(row), danger = WarningOf(row);
    made->blow.region = Region::Capsule(blow.radius * scale, blow.tall * scale, {0, blow.height, blow.ahead * scale});
    made->warning.region = Region::Box(glm::vec3(danger.width, danger.tall, danger.radius) * scale, {0, danger.height, danger.ahead * scale});
    made->attackRange = made->attackableRange = RangeOf(row) * scale;     // who gets away while it turns is not worth a run
    made->isKnockDown = true;
    made->hitStop = ramming;
    noticed = RangeOf(row);
    return made;
}

void AlienDestroyer::Reset(EnemyArrival const& wanted)
{
    EnemyBase::Reset(wanted);
    walker.turning = 30;
    isTurning = true;
    turnFor = runFor = brakeFor = 0;
    SwitchEffects(false, false);

    auto& dice = battle.dice;
    auto const level = float(stats.level);
    speed = 100 + dice.Between(-5.0f, 5.0f) + level * 0.25f;
    stepAngle = 30 + dice.Between(-2.5f, 2.5f) + level * 0.025f;
    faced = 10 + dice.Between(0.0f, 1.0f) + level * 0.02f;
    stepTime = 0.7f + dice.Between(-0.05f, 0.05f) - level * 0.0005f;
}

float AlienDestroyer::TargetAngle() const
{
    auto const way = target->Position() - Position(), forward = Forward();
    return glm::degrees(std::remainder(std::atan2(way.x, way.z) - std::atan2(forward.x, forward.z), 2 * std::numbers::pi_v<float>));
}

bool AlienDestroyer::Turn()
{
    if (turnFor > 0)
    {
        turnFor -= battle.time.Delta();
        float const share = EaseInOutCirc(1 - std::clamp(turnFor / stepTime, 0.0f, 1.0f));
        walker.forward = glm::angleAxis(glm::radians(turnBy * share), glm::vec3(0, 1, 0)) * turnFrom;
        return false;
    }
    if (!target)
        target = FindNearest(noticed);
    if (!target)
        return true;
    float const angle = TargetAngle();
    if (std::abs(angle) <= faced)
    {
        LookAt(target->Position(), 0.75f);
        return true;
    }
    turnFor = stepTime;
    turnBy = std::copysign(std::min(std::abs(angle), stepAngle), angle);
    turnFrom = Forward();
    motion.Play("Turn");
    return false;
}

bool AlienDestroyer::Search()
{
    if (!isTurning)
        return EnemyBase::Search();
    if (Turn())
        isTurning = false;
    return false;
}

bool AlienDestroyer::Attackable()
{
    if (!IsLostTarget() && !Turn())
        return false;
    return EnemyBase::Attackable();
}

/// A step of its turn is over when it does something else.
void AlienDestroyer::ShowMovement()
{
    if (phase != EnemyActionPhase::Attackable && !(phase == EnemyActionPhase::Search && isTurning))
        turnFor = 0;
    if (turnFor <= 0)
        EnemyBase::ShowMovement();
}

bool AlienDestroyer::Charge()
{
    switch (act->index)
    {
    case 0:
        motion.Play("Charge");
        battle.effects.Sound(cryCue);
        SwitchEffects(true, false);
        SwitchWarning(true);
        act->index = 1;
        return false;
    case 1:
        if (!HasPlayed("Charge"))
            return false;
        motion.Play("Dash");
        battle.effects.Sound(runCue);
        SwitchEffects(false, true);
        SwitchWarning(false);
        rest = std::max(glm::distance2(target->Position(), Position()) - BrakeBefore, 0.0f);
        runFrom = Position();
        runFor = LongestRun;
        brakeFor = BrakeTime;
        SwitchBlow(true);
        act->index = 2;
        return false;
    case 2: return Run();
    case 3: return Brake();
    default:
        runFor = brakeFor = 0;
        SwitchEffects(false, false);
        return true;
    }
}

bool AlienDestroyer::Run()
{
    walker.Push(Forward() * (speed * battle.time.Delta()));
    runFor -= battle.time.Delta();
    if (runFor > 0 && glm::distance2(runFrom, Position()) < rest)
        return false;
    motion.Play("Brake");
    battle.effects.Sound(brakeCue);
    SwitchEffects(false, false);
    if (brake)
        brake->Play();
    act->index = 3;
    return false;
}

bool AlienDestroyer::Slide()
{
    brakeFor -= battle.time.Delta();
    float const share = 1 - std::clamp(brakeFor / BrakeTime, 0.0f, 1.0f);
    walker.Push(Forward() * (speed * (1 - share * share * share) * battle.time.Delta()));
    return brakeFor > 0;
}

bool AlienDestroyer::Brake()
{
    if (Slide())
        return false;
    isTurning = target && TargetDistance() <= noticed;
    if (isTurning)
        target = FindNearest(noticed);
    return true;
}

void AlienDestroyer::SwitchEffects(bool isWarning, bool isDashing)
{
    auto const set = [](Ref<Effect> const& effect, bool isOn) {
        if (effect)
            isOn ? effect->Play() : effect->Stop();
    };
    set(warning, isWarning);
    set(dash, isDashing);
}

void AlienDestroyer::PlayDamage(DamageResult const& result)
{
    EnemyBase::PlayDamage(result);
    if (result.IsShieldReduced)
        battle.effects.Sound(Modules::Cue{"se/battle/zur", "se_zur_shield"});
}

/// Who falls while he runs slides on.
void AlienDestroyer::Death()
{
    if (brakeFor > 0)
        Slide();
}

float AlienDestroyer::PlayDead(DamageResult const& result)
{
    bool const isFromBehind = glm::dot(result.Direction, Forward()) > 0, isRunning = motion.Name() == "Dash";
    if (isRunning)
        battle.effects.Sound(brakeCue);
    motion.Play(fmt::format("Dead{}{}", isRunning ? "Dash" : "", isFromBehind ? "Behind" : ""));
    SwitchEffects(false, false);
    look.Die(false);
    Splatter(1.5f * scale, result);
    return motion.Length();
}

void AlienDestroyer::Vanish() { battle.effects.Play("AlienDeath_Large", Position(), {.scale = scale, .tint = {0.35f, 0.65f, 1, 1}, .isVital = true}); }

}
