#include "battle/units/Attacker.h"

#include "battle/Regions.h"
#include "battle/units/Squad.h"
#include "master/mecha/WeaponKind.h"
#include "rules/EnemyDamageCalcParams.h"

namespace ziz::Battle {

namespace {

constexpr int FirstGun = 2001;
constexpr float FastestBlow = 2;
constexpr float ShotTime = 0.125f;       // at the usual speed
constexpr float SwingTime = 0.12f;       // for which a blade cuts
constexpr float BulletRadius = 1;
constexpr float MuzzleHeight = 10, MuzzleAhead = 10;

/// Sounds of a weapon kind: one for each motion, and behind it the one of its hit.
constexpr std::pair<int, int> swingSounds[] = {{1001, 6560}, {1002, 6566}, {1003, 6570}};
constexpr int GunSound = 6574, GunSounds = 3;

/// `which` counts on from the first swing; those that hit have odd numbers.
void PlaySwing(BattleContext const& battle, int weaponKind, int which)
{
    auto const* found = std::ranges::find(swingSounds, weaponKind, &std::pair<int, int>::first);
    if (found != std::end(swingSounds))
        battle.effects.Sound(found->second + which);
}

}

Attacker::Swing const Attacker::swings[] = {
    {"left", {-110, 70}, -90, {.isStopSelf = true, .isStopOpponent = true, .hitStopDuration = 0.04f}},
    {"right", {-70, 110}, 90, {.isStopSelf = true, .isStopOpponent = true, .hitStopDuration = 0.04f}},
    {"down", {-45, 45}, 0, {.isStopSelf = true, .isStopOpponent = true, .hitStopDuration = 0.09f, .shakeParam = {0.25f, 5, false}}},
    {"thrust", {-25, 25}, 0, {.isStopSelf = true, .isStopOpponent = true, .hitStopDuration = 0.05f}},
    {"round", {-180, 180}, 90, {.isStopSelf = true, .isStopOpponent = true, .hitStopDuration = 0.06f, .shakeParam = {0.2f, 3, false}}}};

Attacker::Attacker(ZurUnit& unit) : unit(unit), bullets(unit.stats.capacity) {}

int Attacker::WeaponKind() const { return unit.stats.weaponKind; }
bool Attacker::IsMelee() const { return WeaponKind() < FirstGun; }
bool Attacker::IsAttack() const { return IsMelee() ? isBlowOpen && !unit.motion.IsOver() : isShooting; }
float Attacker::Reach() const { return unit.stats.attackRange * unit.record.AttackRangeBuff(); }
float Attacker::Sight() const { return unit.stats.targetRange * unit.record.AttackRangeBuff(); }
int Attacker::Remaining() const { return IsMelee() ? unit.stats.capacity - combo : bullets; }

Enemy* Attacker::MainTarget() const
{
    auto* enemy = static_cast<Enemy*>(target.Get());
    if (!enemy || enemy->IsNotTargeted())
        return nullptr;
    bool const isRoaming = unit.IsPosession() && unit.squad.IsAutoMove;
    return isRoaming || DistanceTo(unit.Position(), *enemy) <= Sight() ? enemy : nullptr;
}

void Attacker::Update()
{
    if (unit.IsGate())
        return;
    isShooting = false;
    float const seconds = unit.battle.time.Delta();
    if (!unit.battle.time.isSkillPause)
        CoolDown(seconds);
    if (unit.IsKnockDown() || unit.record.IsParalysis())
        return;
    UpdateSwing(seconds);
    if (unit.IsRestrictAttack() || unit.squad.IsActivatedSkill() || unit.IsFrozen())
        return;

    Search();
    if (isCooling)
        return ShowTarget();
    unit.record.counters.InitDotDamageFlag();
    if (IsMelee())
        FightWithBlade();
    else
        FightWithGun();
    ShowTarget();
}

void Attacker::Stop()
{
    target = nullptr;
    open.reset();
    isBlowOpen = false;
    unit.look.SwitchTrails(false);
}

void Attacker::KnockDowned() { Stop(); }

void Attacker::Reset()
{
    if (!unit.IsPosession())
        return;
    unit.battle.hud->ShowReloadGauge(isCooling && !IsMelee());
    ShowCounter();
    if (auto* enemy = MainTarget())
        unit.battle.hud->SetEnemyHPGauge(*enemy, enemy->CurrentHp(), 0);
    else
        unit.battle.hud->HideEnemyHPGauge();
}

// Targets

/// The nearest one; a unit that moves by itself looks over the whole field.
Enemy* Attacker::FindTarget() const
{
    Enemy* nearest = nullptr;
    float least = unit.IsPosession() && unit.squad.IsAutoMove ? HUGE_VALF : Sight();
    for (auto* enemy : unit.battle.enemies->Enemies())
        if (float const distance = DistanceTo(unit.Position(), *enemy); !enemy->IsNotTargeted() && distance < least)
            nearest = enemy, least = distance;
    return nearest;
}

/// A gun keeps its target for a while, a blade turns to whoever is nearer between two blows.
void Attacker::Search()
{
    auto const* present = MainTarget();
    searchesIn -= unit.battle.time.Delta();
    if (present && searchesIn > 0 && (!IsMelee() || IsAttack()))
        return;
    searchesIn = unit.battle.tuning.searchInterval;
    if (auto* found = FindTarget(); found != present || !found)
        SetTarget(found);
}

void Attacker::SetTarget(Enemy* wanted)
{
    target = wanted;
    if (!unit.IsPosession())
        return;
    if (wanted)
        unit.battle.hud->SetEnemyHPGauge(*wanted, wanted->CurrentHp(), 0);
    else
        unit.battle.hud->HideEnemyHPGauge();
}

void Attacker::ShowTarget()
{
    if (!unit.IsPosession())
        return;
    if (auto* enemy = MainTarget())
        unit.battle.hud->UpdateSingleLockOn(enemy, DistanceTo(unit.Position(), *enemy) <= Reach());
    else
        unit.battle.hud->HideSingleLockOn();
}

// Reloading

void Attacker::StartCooling()
{
    isCooling = true;
    coolTime = 0;
    if (unit.IsPosession() && !IsMelee())
        unit.battle.hud->ShowReloadGauge(true);
}

void Attacker::CoolDown(float seconds)
{
    if (!isCooling)
        return;
    coolTime += seconds;
    float const needed = IsMelee() ? 0 : unit.stats.reload * (1 - unit.record.buffs[SkillParameterKind::ReloadBuff] * 0.01f);
    if (coolTime < needed)
    {
        if (unit.IsPosession())
            unit.battle.hud->SetReloadTimeRatio(coolTime / needed);
        return;
    }
    isCooling = false;
    combo = 0;
    bullets = unit.stats.capacity + unit.record.buffs.BulletCount(WeaponKind());
    if (unit.IsPosession())
        unit.battle.hud->ShowReloadGauge(false);
    ShowCounter();
}

void Attacker::ShowCounter()
{
    if (unit.IsPosession())
        unit.battle.hud->SetPilotFollowAmmoCount(unit.UnitNumber(), Remaining());
}

// Blades

void Attacker::FightWithBlade()
{
    float const pace = std::min(std::max(unit.stats.attackSpeed + unit.record.MeleeAttackSpeedBuff() - 1, 0.1f), FastestBlow);
    if (IsAttack())
        return unit.motion.SetPace(pace);
    if (isBlowOpen)
        EndBlow();
    if (combo >= unit.stats.capacity)
        return StartCooling();

    auto* enemy = MainTarget();
    if (!enemy || DistanceTo(unit.Position(), *enemy) > Reach())
        return;
    auto const& kind = Master::OrDefault(Master::WeaponKindMaster::GetById(WeaponKind()));
    int const motion = combo % std::max(kind.comboMax, 1);
    unit.mover.walker.LookAt(enemy->Position());
    unit.motion.Play(fmt::format("{}{}", kind.comboMotionPrefix, motion + 1), pace);
    isBlowOpen = true;
    PlaySwing(unit.battle, WeaponKind(), motion * 2);
    unit.record.counters.AddUseCount(CalcSkillType::Normal);
    unit.NoticeAttack(Remaining());
    enemy->LockedOn(unit);
}

void Attacker::EndBlow()
{
    isBlowOpen = false;
    ++combo;
    ShowCounter();
}

void Attacker::Answer(AnimationEvent const& event)
{
    if (event.name == "TrailOn")
        unit.look.SwitchTrails(true, unit.record.GetAttackAttribute());
    else if (event.name == "TrailOff")
        unit.look.SwitchTrails(false);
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
    for (auto* enemy : EnemiesIn(unit.battle, Region::Fan(Reach(), swing.angles.x, swing.angles.y), place))
    {
        if (std::ranges::find(open->touched, Target(enemy)) != open->touched.end())
            continue;
        open->touched.emplace_back(enemy);
        auto const way = glm::angleAxis(glm::radians(swing.turn), glm::vec3(0, 1, 0)) * GroundWay(enemy->Position() - unit.Position());
        if (Strike(*enemy, unit.Position(), way, combo % std::max(unit.stats.capacity, 1) + 1))
            PlaySwing(unit.battle, WeaponKind(), 1);
        if (!open)
            return;
    }
    if ((open->remaining -= seconds) <= 0)
        open.reset();
}

// Guns

void Attacker::FightWithGun()
{
    nextShot -= unit.battle.time.Delta() * unit.record.AttackSpeedBuff();
    auto* enemy = MainTarget();
    if (!enemy || DistanceTo(unit.Position(), *enemy) > Reach())
    {
        nextShot = std::max(nextShot, 0.0f);
        return;
    }
    isShooting = true;
    bool const isMoving = unit.mover.IsMoving();
    std::string_view const stance = isMoving ? "GunAttack_Blend" : "GunAttack";
    if (unit.motion.Name() != stance)
    {
        unit.motion.Play(stance, unit.record.AttackSpeedBuff());
        enemy->LockedOn(unit);
    }
    if (nextShot > 0)
        return;
    nextShot = ShotTime;
    Shoot(*enemy);
}

void Attacker::Shoot(Enemy& enemy)
{
    auto& record = unit.record;
    record.counters.AddUseCount(CalcSkillType::Normal);
    auto const way = GroundWay(enemy.Position() - unit.Position());
    auto* muzzle = unit.look.Muzzle();
    glm::vec3 const from = muzzle ? muzzle->transform.Position() : unit.Position() + way * MuzzleAhead + glm::vec3(0, MuzzleHeight, 0);
    // Down to the middle of its target
    float const height = float(enemy.Stats().master->height) / 2;
    float const slope = (height - from.y) / std::max(glm::distance(from, enemy.Position()), 1.0f);

    static constexpr std::string_view effects[] = {"Bullet", "Bullet_Burning", "Bullet_Electromagnetic", "Bullet_Corrosion", "Bullet"};
    Shot shot{.owner = unit.UnitNumber(), .position = from, .way = glm::normalize(way + glm::vec3(0, slope, 0))};
    shot.speed = unit.stats.bulletSpeed;
    shot.life = unit.stats.bulletDuration;
    shot.radius = BulletRadius;
    shot.effect = effects[size_t(record.GetAttackAttribute())];
    shot.tint = unit.look.Glow();
    shot.meet = [this, way, start = unit.Position()](Shot&, Enemy& met) {
        Strike(met, start, way, 1);
        return false;
    };
    unit.squad.shots.Fire(std::move(shot));
    if (muzzle)
        unit.look.effects->GunFire(*muzzle);
    unit.battle.effects.Sound(GunSound + bullets % GunSounds);

    record.CheckBuffStartByAttackRemain(bullets);
    if (--bullets <= 0)
        StartCooling();
    unit.NoticeAttack(bullets);
    ShowCounter();
}

// Hits

bool Attacker::Strike(Enemy& enemy, glm::vec3 from, glm::vec3 way, int attackCount)
{
    auto& record = unit.record;
    AttackInfo const info{.Attacker = this, .AttackOwner = &unit, .damageCalcParams = &record, .IsMelee = IsMelee(), .Direction = way, .AttackPoint = from};
    bool const isShielded = enemy.CheckShield(info) && IsFrontal(from, enemy, unit.battle.tuning.destroyerShieldAngle);
    auto result = record.CalcNormalDamage(enemy.Record(), {.attackType = IsMelee() ? CalcAttackType::Melee : CalcAttackType::Ranged, .vsShield = isShielded, .attackCount = attackCount});
    if (!result.IsHit)
    {
        unit.battle.hud->PopMiss(enemy.Position());
        return false;
    }

    result.Direction = way;
    result.IsMelee = IsMelee();
    auto const apply = [&](DamageResult const& hit, AttackHitType type) {
        auto const done = enemy.ApplyDamage(hit);
        unit.squad.NoticeHit(enemy, done.ActualDamageValue);
        Hit(enemy, type, float(done.ActualDamageValue), done.IsDead);
        record.counters.defeatEnemies += done.IsDead;
        return done.IsDead;
    };
    bool isDead = apply(result, AttackHitType::Normal);
    for (auto const& added : std::vector(record.GetAddDamages()))
        if (!isDead && added.ActualDamageValue > 0)
            isDead = apply(added, AttackHitType::ZURExpandWeapon);
    record.EndAddDamage();
    record.counters.AddUseDotDamage();
    return true;
}

void Attacker::StrikeWith(PlayerDamageCalcParams::SkillHit hit, Enemy& enemy, glm::vec3 from, AttackHitType type)
{
    auto& record = unit.record;
    bool const isMelee = hit.attackType == CalcAttackType::Melee;
    AttackInfo const info{.Attacker = this, .AttackOwner = &unit, .damageCalcParams = &record, .IsMelee = isMelee, .IsSkillAttack = true, .AttackPoint = from};
    hit.vsShield = enemy.CheckShield(info) && IsFrontal(from, enemy, unit.battle.tuning.destroyerShieldAngle);
    auto result = record.CalcSkillDamage(enemy.Record(), hit);
    if (!result.IsHit)
        return unit.battle.hud->PopMiss(enemy.Position());

    result.Direction = GroundWay(enemy.Position() - from);
    unit.battle.lockOns.area.Hit(&enemy);
    unit.battle.effects.PlayAmongMany(isMelee ? "Cut" : "Hit", enemy.Position() + glm::vec3(0, 4, 0), {.way = -result.Direction, .scale = 1.5f, .tint = unit.look.Glow()});
    auto const done = enemy.ApplyDamage(result);
    unit.squad.NoticeHit(enemy, done.ActualDamageValue);
    Hit(enemy, type, float(done.ActualDamageValue), done.IsDead);
    record.counters.defeatEnemies += done.IsDead;
    record.counters.AddUseDotDamage();
}

void Attacker::Hit(IDamageApplicable& struck, AttackHitType type, float, bool isDead)
{
    auto& enemy = static_cast<Enemy&>(struck);
    if (type == AttackHitType::Normal)
        unit.skills.NoticeHit();
    if (hitStop && IsMelee() && type != AttackHitType::ZURExpandWeapon && unit.IsPosession())
        unit.battle.hitStops.Start(*hitStop, unit, &enemy);
    if (isDead)
    {
        if (target == Target(&struck))
            SetTarget(nullptr);
        return;
    }
    // A gun turns to whoever its shots meet first.
    auto* present = MainTarget();
    if (type == AttackHitType::Normal && !IsMelee() && &enemy != present)
        if (float const distance = DistanceTo(unit.Position(), enemy); distance <= Sight() && (!present || distance < DistanceTo(unit.Position(), *present)))
            SetTarget(&enemy);
}

}
