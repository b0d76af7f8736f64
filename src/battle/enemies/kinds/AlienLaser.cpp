#include "battle/enemies/kinds/AlienLaser.h"

#include "app/sound/Sounds.h"

namespace ziz::Battle {

namespace {

constexpr int LaserKind = 1;

constexpr float Range = 1000;
constexpr float AimTime = 7, BurnTime = 2, HitEvery = 0.4f;
constexpr float EyeHeight = 9.3f, EyeAhead = 2.4f, ChestHeight = 10;
constexpr Color Light{1, 0.42f, 0.2f, 1};

Modules::Cue const chargeCue{"se/battle/enemy", "se_enemy_beam_charge"}, shotCue{"se/battle/enemy", "se_enemy_beam_shot"};

void Set(Ref<Effect> const& effect, bool isOn)
{
    if (effect)
        isOn ? effect->Play() : effect->Clear();
}

}

AlienLaser::AlienLaser(EnemyManager& side, EnemyStats const& stats, std::string_view model) : EnemyBase(side, stats, model)
{
    mark = battle.effects.Hang("LaserMark", *body, {}, {.isVital = true});
    lastMark = battle.effects.Hang("LaserMark_Last", *body, {}, {.isVital = true});
    charge = battle.effects.Hang("Charge", *body, {0, EyeHeight * scale, EyeAhead * scale}, {.scale = 0.5f * scale, .tint = Light});
    beam = battle.effects.Hang("Laser", *body, {}, {.tint = Light, .isVital = true});
}

std::unique_ptr<EnemyAct> AlienLaser::MakeAct(Master::EnemyActionSetRecord const& row)
{
    if (row.attackKind != LaserKind)
        return nullptr;
    auto made = std::make_unique<EnemyAct>(row, [this] { return Fire(); });
    made->attackRange = made->attackableRange = Range;
    made->SetInterval(AimTime, AimTime);
    return made;
}

void AlienLaser::Reset(EnemyArrival const& wanted)
{
    HideMark();
    EndBeam();
    EnemyBase::Reset(wanted);
}

glm::vec3 AlienLaser::Eye() const { return Position() + Forward() * (EyeAhead * scale) + glm::vec3(0, EyeHeight * scale, 0); }

PlayerUnit* AlienLaser::FirstInLine(PlayerUnit const& wanted) const
{
    auto way = wanted.Position() - Position();
    way.y = 0;
    if (glm::length(way) < 0.01f)
        return nullptr;
    way = glm::normalize(way);
    auto const from = Position() + way * (radius + 0.5f) + glm::vec3(0, EyeHeight * scale, 0);

    PlayerUnit* first = nullptr;
    float nearest = Range;
    for (auto* unit : battle.units->ActiveUnits())
        if (auto const distance = RayDistance(Region::Capsule(unit->Radius(), 17, {0, 8.5f, 0}), PlaceAt(unit->Position()), from, way); distance && *distance < nearest)
            first = unit, nearest = *distance;
    return first && !CastRay(from, way, nearest, {.layers = {"Enemy", "Obstacle"}}) ? first : nullptr;
}

bool AlienLaser::Aim()
{
    warned = target ? FirstInLine(*target) : nullptr;
    if (warned)
        return true;
    for (auto* unit : battle.units->ActiveUnits())
        if (unit != target && (warned = FirstInLine(*unit)))
        {
            target = unit;
            return true;
        }
    return false;
}

bool AlienLaser::Attackable()
{
    if (IsLostTarget())
        target = FindNearest();
    LookTarget();
    if (!act || !target || !Aim())
    {
        HideMark();
        phase = EnemyActionPhase::Search;
        return false;
    }
    attackIntervalTimer -= battle.time.Delta();
    ShowMark();
    if (attackIntervalTimer > 0 || !act->Use())
        return false;
    HideMark();
    return true;
}

/// On the ground below the unit that will be hit.
void AlienLaser::ShowMark()
{
    if (!std::exchange(isMarked, true))
        Set(mark, true);
    if (attackIntervalTimer <= 1 && !std::exchange(isLastSecond, true))
    {
        Set(lastMark, true);
        Set(charge, true);
        battle.effects.Sound(chargeCue);
    }
    for (auto const& shown : {mark, lastMark})
        if (shown)
            shown->Object().transform.SetPosition(warned->Position());
}

void AlienLaser::HideMark()
{
    if (isMarked)
        for (auto const& shown : {mark, lastMark})
            Set(shown, false);
    isMarked = isLastSecond = false;
}

bool AlienLaser::Fire()
{
    switch (act->index)
    {
    case 0:
        Play("Attack_Start");
        act->index = 1;
        return false;
    case 1:
        if (!HasPlayed("Attack_Start"))
            return false;
        Play("Attack");
        sound = battle.effects.Sound(shotCue);
        burnFor = BurnTime;
        nextHitAt = BurnTime;
        if (Aim())
            Set(beam, true);
        act->index = 2;
        return false;
    case 2:
        if (Burn())
            return false;
        EndBeam();
        Play("Attack_End");
        act->index = 3;
        return false;
    case 3: return HasPlayed("Attack_End");
    default: EndBeam(); return true;
    }
}

/// Whoever is in its line is hurt. True while it has someone there.
bool AlienLaser::Burn()
{
    LookTarget();
    burnFor -= battle.time.Delta();
    if (burnFor <= 0 || !Aim())
        return false;
    ShowBeam();
    if (nextHitAt >= burnFor)
    {
        nextHitAt -= HitEvery;
        if (!warned->IsNotTargeted())
            Strike(*warned, *act, DamageType::LASER);
    }
    return !IsDead();
}

void AlienLaser::ShowBeam()
{
    if (!beam)
        return;
    auto const from = Eye(), to = warned->Position() + glm::vec3(0, ChestHeight, 0);
    auto& transform = beam->Object().transform;
    transform.SetPosition(from);
    transform.SetRotation(glm::quatLookAtLH(glm::normalize(to - from), glm::vec3(0, 1, 0)));
    transform.localScale = {scale, scale, glm::distance(from, to)};
}

void AlienLaser::EndBeam()
{
    Set(beam, false);
    StopSE();
}

void AlienLaser::StopSE()
{
    if (sound)
        sound->Stop();
    sound = nullptr;
}

void AlienLaser::StopForSkill()
{
    HideMark();
    EnemyBase::StopForSkill();
}

float AlienLaser::PlayDead(DamageResult const&)
{
    HideMark();
    EndBeam();
    Splatter(0.8f * scale);
    Play("Dead");
    return animator->StateLength();
}

void AlienLaser::Vanish() { battle.effects.Play("AlienDeath", Position(), {.scale = 1.2f * scale, .tint = {1, 0.5f, 0.25f, 1}}); }

}
