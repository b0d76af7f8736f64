#include "battle/enemies/kinds/BladeZur.h"

#include "battle/BattleContext.h"
#include "master/mecha/WeaponKind.h"

namespace ziz::Battle {

namespace {

constexpr float CutTime = 0.1f, BlowHeight = 30;

}

BladeZur::BladeZur(EnemyManager& side, EnemyStats const& stats) : EnemyZur(side, stats)
{
    if (!weapon)
        return;
    trail = weapon->Add<Trail>();
    trail->color = {1, 0.6f, 0.3f, 1};
}

std::unique_ptr<EnemyAct> BladeZur::MakeAct(Master::EnemyActionSetRecord const& row)
{
    auto made = EnemyZur::MakeAct(row);
    if (made)
        made->blow.region = Region::Capsule(RangeOf(row), BlowHeight);
    return made;
}

void BladeZur::Update()
{
    EnemyZur::Update();
    float const seconds = battle.time.Delta();
    if (cutsFor > 0 && (cutsFor -= seconds) <= 0)
        SwitchBlow(false);
}

Master::WeaponKindRecord const& BladeZur::Kind() const { return Master::OrDefault(Master::WeaponKindMaster::GetById(weaponKind)); }
int BladeZur::ComboLength() const { return std::max(Kind().comboMax, 1); }

void BladeZur::BeginFight()
{
    blows = 0;
    isStriking = false;
}

bool BladeZur::Fight()
{
    if (isStriking && !motion.IsOver())
        return false;
    if (blows >= ComboLength())
        return true;
    HitAs(size_t(blows));
    motion.Play(fmt::format("{}{}", Kind().comboMotionPrefix, ++blows));
    isStriking = true;
    return false;
}

void BladeZur::Answer(AnimationEvent const& event)
{
    if (event.name == "AppearCol")
        Cut();
    else if (event.name == "AttackEnd")
        isStriking = false;
    else if (event.name == "TrailOn" || event.name == "TrailOff")
        SwitchTrail(event.name == "TrailOn");
    else
        EnemyZur::Answer(event);
}

/// Its first blow is known by its sound, those after it vary.
void BladeZur::Cut()
{
    PlaySwing(battle, weaponKind, blows == 1 ? 0 : battle.dice.Between(0, ComboLength()));
    SwitchBlow(true);
    cutsFor = CutTime;
}

void BladeZur::SwitchTrail(bool isOn)
{
    if (trail)
        trail->Cut(isOn);
}

float BladeZur::PlayDead(DamageResult const& result)
{
    SwitchTrail(false);
    return EnemyZur::PlayDead(result);
}

}
