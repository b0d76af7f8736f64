// How a unit fights with a blade: blow after blow of its combo, each of which hits whoever comes into its way.
#include "battle/Regions.h"
#include "battle/units/ZurUnit.h"
#include "master/mecha/WeaponKind.h"

namespace ziz::Battle {

namespace {

constexpr float FastestBlow = 2;
constexpr float SwingTime = 0.12f;       // for which a blade cuts

}

Attacker::Swing const Attacker::swings[] = {
    {"left", {-110, 70}, -90, {.isStopSelf = true, .hitStopDuration = 0.04f}},
    {"right", {-70, 110}, 90, {.isStopSelf = true, .hitStopDuration = 0.04f}},
    {"down", {-45, 45}, 0, {.isStopSelf = true, .hitStopDuration = 0.09f, .shakeParam = {0.25f, 5, false}}},
    {"thrust", {-25, 25}, 0, {.isStopSelf = true, .hitStopDuration = 0.05f}},
    {"round", {-180, 180}, 90, {.isStopSelf = true, .hitStopDuration = 0.06f, .shakeParam = {0.2f, 3, false}}}};

void Attacker::FightWithBlade()
{
    float const buff = style ? 1 : unit.record.MeleeAttackSpeedBuff();
    float const pace = std::clamp(unit.stats.attackSpeed + buff, 0.1f, FastestBlow);
    if (IsAttack())
        return unit.motion.SetPace(pace);
    if (isBlowOpen)
        EndBlow();
    if (combo >= ComboLength())
        return StartCooling();

    auto* enemy = MainTarget();
    if (!enemy || DistanceTo(unit.Position(), *enemy) > Reach())
        return;
    auto const& kind = Master::OrDefault(Master::WeaponKindMaster::GetById(WeaponKind()));
    int const motion = combo % std::max(kind.comboMax, 1);
    unit.mover.walker.LookAt(enemy->Position());
    unit.motion.Play(fmt::format("{}{}", kind.comboMotionPrefix, motion + 1), pace);
    isBlowOpen = true;
    unit.record.counters.AddUseCount(CalcSkillType::Normal);
    unit.NoticeAttack(Remaining() - 1);
    enemy->LockedOn(unit);
}

void Attacker::EndBlow()
{
    isBlowOpen = false;
    ++combo;
}

void Attacker::Answer(AnimationEvent const& event)
{
    if (event.name == "TrailOn" && !unit.IsEnableExpandWeapon())
        unit.look.SwitchTrails(true, unit.record.GetAttackAttribute(), event.text);
    else if (event.name == "TrailOff")
        unit.look.SwitchTrails(false, AttributeEffect::Normal, event.text);
    else if (event.name == "AppearCol" && isBlowOpen)
        OpenSwingOf(event.text);
    else if (event.name == "AttackEnd" && isBlowOpen)
        EndBlow();
}

void Attacker::OpenSwingOf(std::string_view name)
{
    auto const* swing = std::ranges::find(swings, name, &Swing::name);
    if (swing == std::end(swings))
        return;
    hitStop = &swing->hitStop;
    open = OpenSwing{swing, SwingTime, {}};
    auto const& kind = Master::OrDefault(Master::WeaponKindMaster::GetById(WeaponKind()));
    PlaySwing(unit.battle, WeaponKind(), combo % std::max(kind.comboMax, 1));
    if (unit.look.effects)
        unit.look.effects->Slash(unit.record.GetAttackAttribute(), {0, 0, swing->turn / 3}, kind.comboEffectScale);
    UpdateSwing(0);
}

/// Whoever comes into its way while it lasts is hit, once.
void Attacker::UpdateSwing(float seconds)
{
    if (!open)
        return;
    auto const swing = *open->swing;
    auto const place = PlaceTowards(unit.Position(), unit.Forward());
    auto const region = style && style->range > 0 ? RegionOf(style->region, style->range, style->width) : Region::Fan(Reach(), swing.angles.x, swing.angles.y);
    for (auto* enemy : EnemiesIn(unit.battle, region, place))
    {
        if (std::ranges::find(open->touched, Target(enemy)) != open->touched.end())
            continue;
        open->touched.emplace_back(enemy);
        auto const way = glm::angleAxis(glm::radians(swing.turn), glm::vec3(0, 1, 0)) * GroundWay(enemy->Position() - unit.Position());
        Strike(*enemy, unit.Position(), way, combo % std::max(ComboLength(), 1) + 1);
        if (!open)
            return;
    }
    if ((open->remaining -= seconds) <= 0)
        open.reset();
}

}
