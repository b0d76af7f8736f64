#include "battle/skills/SkillSlot.h"

#include "battle/Regions.h"
#include "battle/units/Squad.h"
#include "master/skill/CharacterSkill.h"
#include "master/skill/ZurSkill.h"

namespace ziz::Battle {

namespace {

constexpr float FullPower = 10000;
constexpr float MuzzleHeight = 10;
constexpr float SupportRange = 120;      // within which an enemy makes help worth while

Master::SkillProgramRecord const* ProgramOf(auto const* skill)
{
    return skill ? Master::SkillProgramMaster::GetSkillData(skill->programId, skill->rank, skill->level) : nullptr;
}

}

SkillSlot::SkillSlot(ZurUnit& unit, bool isPilots) : unit(unit), isPilots(isPilots)
{
    if (unit.stats.isGate)
        return;
    if (auto const* skill = isPilots ? Master::CharacterSkillMaster::GetById(unit.stats.pilotSkill.id) : nullptr)
    {
        program = ProgramOf(skill);
        condition = {ExtenddWaponConditonType::Cooltime, skill->conditionParam1, skill->conditionParam2, 0, 0, skill->isShowLog};
    }
    if (auto const* skill = isPilots ? nullptr : Master::ZurSkillMaster::GetById(unit.stats.zurSkill.id))
    {
        program = ProgramOf(skill);
        int const count = skill->condtionType == ExtenddWaponConditonType::Remaining ? skill->remindBullets : skill->attackCount;
        condition = {skill->condtionType, float(skill->intialCoolime), float(skill->normalCoolime), count, skill->attackRate, skill->isShowLog};
    }
    if (program)
        attacks = program->AttackDataSets();
    coolTime = condition.first;
}

// When it is ready

bool SkillSlot::IsReady() const
{
    if (!program || isRunning || (isPilots && program->useStock > 0 && uses >= program->useStock))
        return false;
    switch (condition.type)
    {
    case ExtenddWaponConditonType::Cooltime: return coolTime <= 0;
    case ExtenddWaponConditonType::Count: return coolTime <= 0 && hits >= condition.count;
    case ExtenddWaponConditonType::Probability:
    case ExtenddWaponConditonType::Remaining: return isDrawn;
    default: return false;
    }
}

float SkillSlot::Progress() const
{
    float const whole = uses == 0 ? condition.first : condition.next;
    return !program ? 0 : whole <= 0 ? 1 : std::clamp(1 - coolTime / whole, 0.0f, 1.0f);
}

/// What buffs save is paid once a second.
void SkillSlot::Cool(float seconds)
{
    if (isRunning || unit.squad.IsActivatedSkill())
        return;
    coolTime -= seconds;
    if ((sinceBuff += seconds) <= 1)
        return;
    sinceBuff = 0;
    coolTime -= unit.record.skillSpeeds[isPilots ? SkillCtType::Character : SkillCtType::Zur];
}

void SkillSlot::Draw() { isDrawn = isDrawn || unit.battle.dice.Between(0, 100) < condition.chance; }

void SkillSlot::NoticeAttack(int remaining)
{
    if (condition.type == ExtenddWaponConditonType::Probability && ++attackCount >= condition.count)
    {
        attackCount = 0;
        Draw();
    }
    if (condition.type == ExtenddWaponConditonType::Remaining && remaining == condition.count)
        Draw();
}

/// A skill without a region of its own looks as far as its first attack reaches.
Region SkillSlot::TargetRegion() const
{
    if (auto const* region = Master::SkillRegionMaster::GetById(program->selectRegionDataId))
        return RegionOf(region->regionType, region->regionRange, region->regionWidth);
    if (attacks.empty())
        return Region::Circle(SupportRange);
    if (auto const* blow = attacks[0]->isMelee ? Master::SkillAttackMeleeMaster::GetById(attacks[0]->attackDataId) : nullptr)
        return Region::Circle(blow->regionRange * 0.9f);
    return Region::Circle(unit.attacker.Sight());
}

// While it runs

void SkillSlot::Start(glm::vec3 wantedAim, Targets wantedTargets)
{
    ++uses;
    isRunning = true;
    isDrawn = false;
    attackCount = hits = 0;
    coolTime = condition.next;
    aim = wantedAim;
    targets = std::move(wantedTargets);

    unit.attacker.Stop();
    unit.mover.Stop();
    if (!isPilots || !IsAimedAtPlace())
        aim = unit.Position();
    unit.record.counters.InitDotDamageFlag();
    unit.record.StartSkill();
    unit.record.CheckSkillBuffs(Cause(), nullptr, false, unit.AmmoRemain(), true);
    unit.record.counters.AddUseCount(Cause());
    unit.SwitchWeapon(isPilots ? ZURAttackType::CharacterSkill : ZURAttackType::ZURSkill);
    unit.motion.Play(attacks.empty() ? "SkillSupport" : attacks[0]->isMelee || unit.IsMelee() ? "Skill" : "Skill_2001");
    Tell(true);
}

void SkillSlot::Tell(bool isStart) const
{
    if (!isPilots)
        unit.battle.hud->SetZurSkillActiveAnim(unit.UnitNumber(), isStart);
    if (condition.isShowLog)
        unit.battle.hud->ShowLog(unit.UnitNumber(), isPilots ? LogSkillType::PilotActive : LogSkillType::ZurActive, isStart ? LogSkillStatus::SkillStart : LogSkillStatus::SkillFinish);
}

void SkillSlot::Stop()
{
    if (!std::exchange(isRunning, false))
        return;
    blows.clear();
    volleys.clear();
    dashFor = 0;
    unit.SwitchWeapon(ZURAttackType::Normal);
    unit.record.EndSkill();
    unit.battle.lockOns.area.Release(targets, unit.UnitNumber());
    targets.clear();
    Tell(false);
}

void SkillSlot::Answer(AnimationEvent const& event)
{
    if (!isRunning)
        return;
    if (event.name == "ShowEffect")
    {
        unit.battle.effects.Play(isPilots ? "PilotSkill" : "ZurSkill", unit.Position(), {.way = unit.Forward(), .tint = unit.look.Glow()});
        if (auto const* sounds = Master::SkillAttackSeMaster::GetById(program->skillId); sounds && sounds->skillStart != 0)
            unit.battle.effects.Sound(sounds->skillStart);
        if (auto const* move = Master::SkillAttackMoveMaster::GetById(program->skillId))
            dashFor = move->duration;
    }
    else if (event.name == "SkillAttack")
        Release();
    else if (event.name == "ApplyBuffDebuff")
        unit.record.CheckSkillBuffs(Cause(), nullptr, false, 0, false);
}

void SkillSlot::Release()
{
    for (auto const* set : attacks)
    {
        if (auto const* attack = set->isMelee ? Master::SkillAttackMeleeMaster::GetById(set->attackDataId) : nullptr)
        {
            blows.push_back({attack, attack->attackDuration, attack->multiHitInterval, std::max(attack->multiHitMaxCount, 1), {}});
            if (attack->attackSeId != 0)
                unit.battle.effects.Sound(attack->attackSeId);
            unit.battle.effects.Play(attack->regionType == AttackRegionType::Circle ? "Dance" : "Slash", unit.Position() + glm::vec3(0, 9, 0),
                                     {.way = unit.Forward(), .scale = attack->regionRange / 14, .tint = unit.look.Glow()});
        }
        else if (auto const* shots = set->isMelee ? nullptr : Master::SkillAttackRangeMaster::GetById(set->attackDataId))
            volleys.push_back({shots, shots->bulletStock});
    }
}

bool SkillSlot::Update(float seconds)
{
    if (!isRunning)
        return false;
    if (auto const* move = dashFor > 0 ? Master::SkillAttackMoveMaster::GetById(program->skillId) : nullptr)
    {
        dashFor -= seconds;
        unit.mover.walker.Push(unit.Forward() * (move->distance.z / move->duration * seconds));
    }
    for (auto& blow : blows)
        UpdateBlow(blow, seconds);
    std::erase_if(blows, [](Blow const& blow) { return blow.remaining <= 0; });
    for (auto& volley : volleys)
        if ((volley.next -= seconds) <= 0)
            Shoot(volley);
    std::erase_if(volleys, [](Volley const& volley) { return volley.left <= 0; });

    if (!unit.motion.IsOver() || !blows.empty() || !volleys.empty())
        return true;
    Stop();
    return false;
}

void SkillSlot::UpdateBlow(Blow& blow, float seconds)
{
    auto const& attack = *blow.attack;
    auto const place = PlaceTowards(program->attackColliderFollow || !IsAimedAtPlace() ? unit.Position() : aim, unit.Forward());
    for (auto* enemy : EnemiesIn(unit.battle, RegionOf(attack.regionType, attack.regionRange, attack.regionWidth), place))
        if (std::ranges::find(blow.touched, Target(enemy)) == blow.touched.end())
        {
            blow.touched.emplace_back(enemy);
            Strike(*enemy, attack.attackPower, true, unit.Position());
        }
    blow.remaining -= seconds;
    if (blow.waves > 1 && (blow.nextWave -= seconds) <= 0)
    {
        --blow.waves;
        blow.nextWave = attack.multiHitInterval;
        blow.touched.clear();
    }
}

void SkillSlot::Shoot(Volley& volley)
{
    auto const& attack = *volley.attack;
    auto const& bullet = Master::OrDefault(Master::SkillAttackBulletMaster::GetById(attack.bulletDataId));
    bool const isMissile = attack.bulletControllerType != Skill::Data::BulletControllerType::Normal;
    std::erase_if(targets, [](Target const& target) { return !target || target->IsDead(); });
    Target const target = targets.empty() ? Target() : targets[size_t(volley.fired) % targets.size()];

    auto* muzzle = unit.look.Muzzle();
    Shot shot{.owner = unit.UnitNumber(), .position = muzzle ? muzzle->transform.Position() : unit.Position() + glm::vec3(0, MuzzleHeight, 0), .way = unit.Forward()};
    shot.speed = attack.bulletSpeed;
    shot.life = attack.bulletDuration;
    shot.radius = isMissile ? 2.0f : 1.5f;
    shot.effect = isMissile ? "Missile" : "Bullet";
    shot.scale = isMissile ? 1.0f : 1.6f;
    shot.tint = unit.look.Glow();
    if (isMissile && target)
    {
        // They leave to both sides and sweep in.
        float const side = volley.fired % 2 == 0 ? 50.0f : -50.0f;
        shot.way = glm::normalize(glm::angleAxis(glm::radians(side), glm::vec3(0, 1, 0)) * unit.Forward() + glm::vec3(0, 0.5f, 0));
        shot.fly = SteerTo(target, std::max(attack.bulletRotateSpeed, 90.0f));
    }
    shot.meet = [this, isMissile, radius = float(bullet.radius), left = std::max(attack.pierceCount, 1)](Shot& flying, Enemy& enemy) mutable {
        if (isMissile && radius > 0)
            Burst(enemy.Position(), radius);
        else
            Strike(enemy, FullPower, false, flying.position);
        return --left > 0;
    };
    unit.squad.shots.Fire(std::move(shot));
    if (muzzle)
        unit.look.effects->GunFire(*muzzle);
    if (bullet.shootSEId != 0)
        unit.battle.effects.Sound(bullet.shootSEId);
    ++volley.fired;
    --volley.left;
    volley.next = attack.shootInterval;
}

void SkillSlot::Burst(glm::vec3 place, float radius)
{
    unit.battle.effects.Play("Explosion", place, {.scale = radius / 12});
    for (auto* enemy : EnemiesIn(unit.battle, Region::Circle(radius), PlaceTowards(place, {0, 0, 1})))
        Strike(*enemy, FullPower, false, place);
}

void SkillSlot::Strike(Enemy& enemy, float power, bool isMelee, glm::vec3 from)
{
    unit.attacker.StrikeWith({.skillType = Cause(), .attackType = isMelee ? CalcAttackType::Melee : CalcAttackType::Ranged, .attackPower = power}, enemy, from,
                             isPilots ? AttackHitType::CharacterSkill : AttackHitType::ZURSkill);
}

}
