#include "battle/enemies/kinds/AlienGrappler.h"

#include "app/sound/Sounds.h"
#include "battle/BattleContext.h"
#include "battle/Regions.h"

namespace ziz::Battle {

namespace {

enum Attack { PunchKind = 1, LariatKind = 3 };

Modules::Cue const attackCue{"se/battle/enemy", "se_enemy_soldier_attack"};

constexpr Color Danger{1, 0.23f, 0.16f, 1};

HitStopParameter const heavyBlow{.isStopOpponent = true, .hitStopDuration = 0.09f, .shakeParam = {.duration = 0.25f, .magnitude = 6}};

}

std::unique_ptr<EnemyAct> AlienGrappler::MakeAct(Master::EnemyActionSetRecord const& row)
{
    if (row.attackKind != PunchKind && row.attackKind != LariatKind)
        return nullptr;
    bool const isPunch = row.attackKind == PunchKind;
    auto made = std::make_unique<EnemyAct>(row, [this, isPunch] { return Swing(isPunch ? "Attack" : "Rotate"); });
    auto const region = [&](EnemyActArea const& area) {
        return isPunch ? BlowRegion(area) : Region{.shape = RegionShape::Fan, .radius = area.radius * scale, .height = area.tall * scale};
    };
    made->blow.region = region(BlowOf(row));
    made->warning.region = region(WarningOf(row));
    made->attackRange *= scale;
    made->attackableRange *= scale;
    made->isKnockDown = !isPunch;
    made->hitStop = heavyBlow;
    return made;
}

/// Its width is the angle that the arm sweeps over.
Region AlienGrappler::BlowRegion(EnemyActArea const& area) const
{
    return {.shape = RegionShape::Fan, .radius = area.radius * scale, .height = area.tall * scale, .angles = {-area.width / 2, area.width / 2}};
}

/// The state's own events switch the blow on and off.
bool AlienGrappler::Swing(std::string_view state)
{
    if (act->index == 0)
    {
        motion.Play(state);
        act->index = 1;
        return false;
    }
    return act->index == EnemyAct::Cut || HasPlayed(state);
}

float AlienGrappler::PlayDead(DamageResult const& result)
{
    Splatter(1.2f * scale, result);
    if (stats.type == EnemyType::AlienG)
        look.Die(result.IsMelee);
    motion.Play(result.IsMelee ? "DeadMelee" : "Dead");
    return motion.Length();
}

void AlienGrappler::Vanish() { battle.effects.Play("AlienDeath", Position(), {.scale = 1.4f * scale, .tint = {0.5f, 0.8f, 0.7f, 1}, .isVital = true}); }
void AlienGrappler::PlayAttackSound() { battle.effects.Sound(attackCue); }

AlienFortress::AlienFortress(EnemyManager& side, EnemyStats const& stats, std::string_view model)
    : AlienGrappler(side, stats, model), danger(Hang("Aim_Rect", {}, {.tint = Danger, .isVital = true}))
{
}

/// Where its arms come down is seen on the ground before.
void AlienFortress::SwitchWarning(bool isOn)
{
    AlienGrappler::SwitchWarning(isOn);
    if (!danger)
        return;
    danger->Clear();
    if (!isOn || !act || act->blow.region.shape != RegionShape::Box)
        return;
    auto const& region = act->blow.region;
    auto& transform = danger->Object().transform;
    transform.localPosition = {0, 0, region.center.z - region.size.z / 2};
    transform.localScale = {region.size.x, 1, region.size.z};
    danger->Play();
}

void AlienFortress::PlayAttackSound()
{
    AlienGrappler::PlayAttackSound();
    if (IsVisible())
        battle.camera->StartShake({.duration = 0.5f, .magnitude = 7});
}

/// It comes on while it waits, and walks on while it strikes.
bool AlienFortress::Attackable()
{
    bool const isReady = AlienGrappler::Attackable();
    if (phase == EnemyActionPhase::Attackable)
        walker.destination = Position() + GroundWay(target->Position() - Position()) * std::max(TargetDistance() - radius - target->Radius(), 0.0f);
    return isReady;
}

Region AlienFortress::BlowRegion(EnemyActArea const& area) const
{
    return Region::Box(glm::vec3(area.width, area.tall, area.radius) * scale, {0, area.height, area.ahead * scale});
}

float AlienFortress::PlayDead(DamageResult const& result)
{
    float const seconds = AlienGrappler::PlayDead(result);
    battle.effects.Play("BossDeath", Position(), {.way = Forward(), .scale = scale / 2, .tint = {0.9f, 0.35f, 0.7f, 1}, .isVital = true});
    battle.camera->StartShake({.duration = 1.6f, .magnitude = 3, .isRewrite = true});
    return seconds;
}

}
