#include "battle/enemies/kinds/AlienLaser.h"

#include "app/sound/Sounds.h"
#include "battle/BattleContext.h"
#include "battle/Regions.h"
#include "platform/world/Laser.h"
#include "platform/world/Model.h"
#include "platform/world/Navigation.h"

namespace ziz::Battle {

namespace {

constexpr int LaserKind = 1;

constexpr float Range = 1000;
constexpr float AimTime = 7, BurnTime = 10, HitEvery = 0.1f, HumEvery = 1;
constexpr float EyeHeight = 9.3f, EyeAhead = 2.4f, ChestHeight = 10, UnitHeight = 17;
constexpr Color Light{1, 0.42f, 0.2f, 1};

Modules::Cue const aimCue{"se/battle/enemy", "se_enemy_beam_aim"}, chargeCue{"se/battle/enemy", "se_enemy_beam_charge"}, shotCue{"se/battle/enemy", "se_enemy_beam_shot"},
    burnCue{"se/battle/enemy", "se_enemy_beam_burn"};

void Set(Ref<Effect> const& effect, bool isOn)
{
    if (effect)
        isOn ? effect->Play() : effect->Clear();
}

}

AlienLaser::AlienLaser(EnemyManager& side, EnemyStats const& stats, std::string_view model)
    : EnemyBase(side, stats, model), mark(Hang("LaserMark", {}, {.isVital = true})), lastMark(Hang("LaserMark_Last", {}, {.isVital = true})),
      charge(Hang("Charge", {0, EyeHeight * scale, EyeAhead * scale}, {.scale = 0.5f * scale, .tint = Light, .isVital = true})), beam(Hang("Laser", {}, {.tint = Light, .isVital = true}))
{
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
    auto const way = GroundWay(wanted.Position() - Position());
    auto const from = Position() + glm::vec3(0, EyeHeight * scale, 0);
    float nearest = Range;
    auto const isNearer = [&](IDamageApplicable const& body, float height) {
        auto const distance = RayDistance(Region::Capsule(body.Radius(), height, {0, height / 2, 0}), PlaceAt(body.Position()), from, way);
        if (!distance || *distance >= nearest)
            return false;
        nearest = *distance;
        return true;
    };

    PlayerUnit* first = nullptr;
    for (auto* unit : battle.units->ActiveUnits())
        if (isNearer(*unit, UnitHeight))
            first = unit;
    for (auto const* enemy : battle.enemies->Enemies())
        if (float const height = float(enemy->Stats().master->height); first && enemy != this && height > from.y && !enemy->IsDead() && isNearer(*enemy, height))
            first = nullptr;
    return first && Navigation::IsClear(from, from + way * nearest) ? first : nullptr;
}

bool AlienLaser::Aim()
{
    warned = target ? FirstInLine(*target) : nullptr;
    if (warned)
        return true;
    auto others = battle.units->ActiveUnits();
    std::ranges::stable_sort(others, {}, [this](PlayerUnit const* unit) { return glm::distance(unit->Position(), Position()); });
    for (auto* unit : others)
        if (unit != target && MayAttack(*unit) && (warned = FirstInLine(*unit)))
        {
            target = unit;
            return true;
        }
    return false;
}

/// It stands where it is and waits.
bool AlienLaser::Move()
{
    LookTarget();
    if (IsLostTarget())
        phase = EnemyActionPhase::Search;
    SetAction();
    if (IsLostTarget() || !act)
        return false;
    waitsFor = act->DrawInterval(battle.dice);
    return true;
}

bool AlienLaser::Attackable()
{
    target = FindNearest();
    LookTarget();
    if (!act || !target || !Aim())
    {
        HideMark();
        phase = EnemyActionPhase::Search;
        return false;
    }
    waitsFor -= battle.time.Delta();
    ShowMark();
    if (waitsFor > 0 || !act->Use())
        return false;
    HideMark();
    return true;
}

/// On the ground below the unit that will be hit. It closes as the wait runs out.
void AlienLaser::ShowMark()
{
    if (!std::exchange(isMarked, true))
        Set(mark, true);
    if (waitsFor <= AimTime / 2 && !std::exchange(isHalfWay, true))
        battle.effects.Sound(aimCue);
    if (waitsFor <= 1 && !std::exchange(isLastSecond, true))
    {
        Set(lastMark, true);
        Set(charge, true);
        battle.effects.Sound(chargeCue);
        if (stats.type == EnemyType::AlienL)
            motion.Play("Attack_Start");
    }
}

void AlienLaser::HideMark()
{
    if (std::exchange(isMarked, false))
        for (auto const& shown : {mark, lastMark, charge})
            Set(shown, false);
    isHalfWay = isLastSecond = false;
}

/// The heavy one gathers its light only now, while its time runs already, and catches its breath afterwards.
bool AlienLaser::Fire()
{
    LookTarget();
    burnFor -= battle.time.Delta();
    switch (act->index)
    {
    case 0:
        if (stats.type == EnemyType::AlienH)
            motion.Play("Attack_Start");
        burnFor = BurnTime;
        nextHitAt = BurnTime - HitEvery;
        act->index = 1;
        return false;
    case 1:
        if (stats.type == EnemyType::AlienH && !HasPlayed("Attack_Start"))
            return false;
        motion.Play("Attack");
        sound = battle.effects.Sound(shotCue);
        nextHumAt = burnFor - HumEvery / 2;
        Set(beam, true);
        act->index = 2;
        return false;
    case 2:
        if (Burn() || IsDead())
            return false;
        EndBeam();
        motion.Play("Attack_End");
        act->index = 3;
        return false;
    case 3: return stats.type == EnemyType::AlienL || HasPlayed("Attack_End");
    default: EndBeam(); return true;
    }
}

/// Whoever is in its line is hurt. True while it has time left and someone there.
bool AlienLaser::Burn()
{
    warned = burnFor > 0 ? FirstInLine(*target) : nullptr;
    if (!warned)
        return false;
    if (nextHumAt >= burnFor)
    {
        nextHumAt -= HumEvery;
        sound = battle.effects.Sound(burnCue);
    }
    if (nextHitAt >= burnFor)
    {
        nextHitAt = burnFor - HitEvery;
        if (!warned->IsNotTargeted())
            Strike(*warned, *act, DamageType::LASER);
    }
    return true;
}

/// Marks and beam reach to the unit, wherever its body has turned in this frame.
void AlienLaser::Update()
{
    EnemyBase::Update();
    if (!beam || !warned)
        return;
    for (auto const& shown : {mark, lastMark})
        shown->Object().transform.SetPosition(warned->Position());
    Laser::Stretch(beam->Object(), Eye(), warned->Position() + glm::vec3(0, ChestHeight, 0), scale);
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

/// Nothing is left of the light one but its burst.
float AlienLaser::PlayDead(DamageResult const& result)
{
    HideMark();
    EndBeam();
    Splatter(0.8f * scale, result);
    if (stats.type == EnemyType::AlienL)
        return 0;
    motion.Play(result.IsMelee ? "DeadMelee" : "Dead");
    return motion.Length();
}

void AlienLaser::Vanish() { battle.effects.Play("AlienDeath", Position(), {.scale = 1.2f * scale, .tint = {1, 0.5f, 0.25f, 1}, .isVital = true}); }

}
