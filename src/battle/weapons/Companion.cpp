#include "battle/weapons/Companion.h"

#include "app/sound/Sound.h"
#include "battle/Regions.h"
#include "battle/units/Squad.h"
#include "platform/content/Animator.h"
#include "platform/content/ContentRecord.h"
#include "platform/world/Navigation.h"

namespace ziz::Battle {

/// Lengths are in world units, times in seconds.
struct CompanionSetting : ContentRecord<CompanionSetting>
{
    struct Walking
    {
        float speed = 0;
        float leash = 0;             ///< how far from its unit it stands before it follows
        float slow = 0, stop = 0;    ///< where it slows down and stops again
        float leastPace = 0;         ///< of its speed
        FIELDS(Walking, speed, leash, slow, stop, leastPace)
    };
    struct Gun
    {
        float sight = 0;
        float interval = 0, burst = 0, rest = 0;
        float speed = 0, life = 0;   ///< of its bullets
        FIELDS(Gun, sight, interval, burst, rest, speed, life)
    };
    struct Sweeping
    {
        float every = 0;             ///< so often, at most
        float length = 0, width = 0;
        float time = 0, interval = 0;
        int hits = 1;                ///< of each salvo on whom it meets
        FIELDS(Sweeping, every, length, width, time, interval, hits)
    };
    struct Mortar
    {
        float every = 0;
        float distance = 0, speed = 0;
        float blast = 0, blastLife = 0.2f;
        float rest = 0;              ///< after its shot
        FIELDS(Mortar, every, distance, speed, blast, blastLife, rest)
    };

    struct Speech
    {
        int voice = 0;               ///< in the sound table
        float interval = 0;          ///< after which it may speak when it shoots
        float chance = 0;
        FIELDS(Speech, voice, interval, chance)
    };

    std::string name;                ///< in the report
    Walking walk;
    Gun gun;
    int hits = 1;                    ///< bullets of a shot
    bool meetsShields = true;
    HitStopParameter hitStop;
    Sweeping sweep;
    Mortar mortar;
    Speech speech;

    FIELDS(CompanionSetting, name, walk, gun, hits, meetsShields, hitStop, sweep, mortar, speech)
};

namespace {

constexpr std::string_view Model = "companion";

CompanionSetting const& Setting()
{
    static auto const setting = CompanionSetting::Load(ContentPath("battle/companion.txt"));
    return *setting;
}

}

std::unique_ptr<Companion> Companion::Of(ZurUnit& unit)
{
    auto const& effects = unit.stats.zurPassive1.effects;
    if (unit.IsGate() || unit.battle.setup.isIntroBattle || effects.empty())
        return nullptr;
    for (auto const* row : effects[0].conditions)
        for (auto const* state : Master::AbnormalConditionMaster::GetById(row->effectId))
            if (state->paramId1 == SkillParameterKind::ExtendedWeaponVorlakin)
                return std::make_unique<Companion>(unit, int(state->value1_1) == 1 ? Skill::Mortar : Skill::Sweep);
    return nullptr;
}

Companion::Companion(ZurUnit& unit, Skill skill)
    : unit(unit), setting(Setting()), skill(skill),
      body(unit.battle, Model, unit.Position() - glm::vec3(setting.walk.stop, 0, 0), unit.Forward()), motion(MotionsOf(Model))
{
    unit.record.counters.passiveExWeaponName = setting.name;
    motion.Play("Entry");
    if (!body.object)
        return;
    motion.Show(*body.object->Get<Animator>());
    hands[0] = body.object->FindDeep("Muzzle_L");
    hands[1] = body.object->FindDeep("Muzzle_R");
    cannon = body.object->FindDeep("Cannon");
    for (auto const* name : {"FootFront_L", "FootFront_R", "FootBack_L", "FootBack_R"})
        if (auto* foot = body.object->FindDeep(name))
            steps.push_back(unit.battle.effects.Hang("Steps", *foot, {}, {.tint = unit.battle.effects.Dust()}));
    unit.battle.effects.Sound(6619);
}

void Companion::Hold(bool isHeld)
{
    if (body.object)
        body.object->SetActive(!isHeld);
}

void Companion::Fall()
{
    SetReturning(false);
    motion.Play("Dead");
    unit.battle.timers.After(motion.Length(), [this] { Leave(); });
}

void Companion::Leave()
{
    if (!body.object)
        return;
    unit.battle.effects.Sound(6621);
    unit.battle.effects.Play("Drone_End", body.position + glm::vec3(0, 5, 0), {.tint = unit.look.Glow()});
    body.Hide();
}

void Companion::Update(float seconds)
{
    motion.Step(seconds);
    if (unit.IsDead() || (motion.Name() == "Entry" && !motion.IsOver()))
        return;
    bool const isWalking = Walk(seconds);
    KeepTarget();

    sinceSkill = skillFor > 0 ? 0 : sinceSkill + seconds;
    if ((sinceBuff += seconds) > 1)
    {
        sinceBuff = 0;
        sinceSkill += unit.record.skillSpeeds[SkillCtType::ExWeapon];
    }
    if (skillFor <= 0 && sinceSkill >= (skill == Skill::Mortar ? setting.mortar.every : setting.sweep.every) && AimSkill())
        StartSkill();
    if (skillFor > 0)
        skillFor = SweepOn(seconds) ? skillFor - seconds : 0;
    else
        Shoot(seconds);

    bool const isShooting = skillFor > 0 || (Sees(target) && restsFor <= 0);
    sinceSpeech += seconds;
    if (isShooting)
        Speak();
    if (motion.Name() != "Mortar" || motion.IsOver())
        motion.Keep(isWalking ? "Walk" : isShooting ? "Attack" : "Idle", 0);
    body.Show();
}

void Companion::Speak()
{
    auto const& speech = setting.speech;
    if (sinceSpeech < speech.interval)
        return;
    sinceSpeech = 0;
    if (unit.battle.dice.Hits(speech.chance) && body.object && !voice)
        voice = Sound::Voice(speech.voice);
}

// On its way

void Companion::SetReturning(bool wanted)
{
    if (std::exchange(isReturning, wanted) == wanted)
        return;
    for (auto const& step : steps)
        if (step)
        {
            step->playsAtOnce = wanted;      // also when a pilot's skill has hidden it meanwhile
            wanted ? step->Play() : step->Stop();
        }
}

bool Companion::Walk(float seconds)
{
    auto const& walk = setting.walk;
    float const distance = body.DistanceTo(unit.Position());
    if (distance >= walk.leash)
        SetReturning(true);
    if (distance <= walk.stop)
        SetReturning(false);
    if (!isReturning)
        return false;
    float const pace = std::clamp((distance - walk.stop) / std::max(walk.slow - walk.stop, 1.0f), walk.leastPace, 1.0f);
    body.MoveTo(unit.Position(), pace * walk.speed * seconds);
    if (!IsFit(target))
        body.LookAlong(unit.Position() - body.position);
    return true;
}

void Companion::KeepTarget()
{
    bool const isKept = IsFit(target) && body.DistanceTo(target->Position()) <= setting.gun.sight;
    if (!isKept)
        target = body.FindNearest(setting.gun.sight);
    if (target)
        body.LookAlong(target->Position() - body.position);
}

/// Nothing on the field hides him.
bool Companion::Sees(Target const& enemy) const { return IsFit(enemy) && Navigation::IsClear(PlaceOf(nullptr), MiddleOf(static_cast<Enemy&>(*enemy.Get()))); }

// Its guns

glm::vec3 Companion::PlaceOf(SceneObject const* muzzle) const
{
    constexpr float Height = 6;
    return muzzle ? muzzle->transform.Position() : body.position + glm::vec3(0, Height, 0);
}

bool Companion::Hit(Enemy& enemy, glm::vec3 from, bool isSkill) const
{
    PlayerDamageCalcParams::SkillHit const hit{.skillType = CalcSkillType::Vorlakin, .attackType = CalcAttackType::Ranged, .vsShield = setting.meetsShields, .skillAttackExWeapon = isSkill};
    bool const isHit = unit.attacker.StrikeWith(hit, enemy, from, AttackHitType::ZURExpandWeapon, {.effect = "Hit_Companion", .isInBlast = isSkill && skill == Skill::Mortar});
    if (isHit && setting.hitStop.hitStopDuration > 0)
        unit.battle.hitStops.Start(setting.hitStop, unit, &enemy);
    return isHit;
}

/// Bursts, with a rest after each.
void Companion::Shoot(float seconds)
{
    if ((restsFor -= seconds) > 0 || !Sees(target) || (nextShot -= seconds) > 0)
        return;
    nextShot = setting.gun.interval;
    if ((burst += setting.gun.interval + seconds) >= setting.gun.burst)
    {
        burst = 0;
        restsFor = setting.gun.rest;
        return;
    }
    unit.record.counters.AddUseCount(CalcSkillType::Vorlakin);
    ShootFrom(hands[size_t(++shots % 2)].Get(), static_cast<Enemy&>(*target.Get()));
}

void Companion::ShootFrom(SceneObject* muzzle, Enemy& enemy)
{
    glm::vec3 const from = PlaceOf(muzzle), way = GroundWay(enemy.Position() - body.position);
    unit.battle.effects.Sound(6620);
    unit.battle.effects.Play("Muzzle", from, {.way = way, .tint = unit.look.Glow()});
    Shot bullet{.owner = unit.UnitNumber(), .position = from, .way = way, .speed = setting.gun.speed, .life = setting.gun.life, .effect = "Bullet", .tint = unit.look.Glow()};
    bullet.meet = [this](Shot& flying, Enemy& met) { return !Hit(met, flying.position, false); };
    for (int shot = 0; shot < setting.hits; ++shot)
        unit.squad.shots.Fire(bullet);
}

// Its skill

bool Companion::AimSkill()
{
    Target const nearest = body.FindNearest(skill == Skill::Mortar ? setting.mortar.distance : setting.sweep.length);
    if (!Sees(nearest))
        return false;
    target = nearest;
    body.LookAlong(target->Position() - body.position);
    return true;
}

void Companion::StartSkill()
{
    sinceSkill = 0;
    hasSwept = false;
    if (skill == Skill::Mortar)
        return FireMortar(static_cast<Enemy&>(*target.Get()));
    skillFor = setting.sweep.time;
    nextSweep = setting.sweep.interval;
}

/// Once it has swept, it waits for the next one. After a grenade it rests only while there is somebody.
bool Companion::SweepOn(float seconds)
{
    bool const isAimed = AimSkill();
    if (skill == Skill::Mortar || !isAimed)
        return isAimed || hasSwept;
    if ((nextSweep -= seconds) > 0)
        return true;
    nextSweep = setting.sweep.interval;
    if (!std::exchange(hasSwept, true))
        unit.record.counters.AddUseCount(CalcSkillType::Vorlakin);
    for (auto const& hand : hands)
        unit.battle.effects.Play("Scatter", PlaceOf(hand.Get()), {.way = body.forward, .tint = unit.look.Glow()});
    unit.battle.effects.Sound(6740);
    Strike(Region::Rectangle(setting.sweep.width, setting.sweep.length), PlaceTowards(body.position, body.forward), setting.gun.life, setting.sweep.hits);
    return true;
}

/// Whoever is there meanwhile, or comes.
void Companion::Strike(Region const& region, glm::mat4 const& place, float life, int hits) const
{
    Area area{.owner = unit.UnitNumber(), .region = region, .place = [place] { return place; }, .life = life, .hits = hits};
    area.strike = [this, from = glm::vec3(place[3])](Enemy& met, int) { Hit(met, from, true); };
    unit.squad.areas.Open(std::move(area));
}

void Companion::FireMortar(Enemy& enemy)
{
    auto const& mortar = setting.mortar;
    glm::vec3 const from = PlaceOf(cannon.Get()), way = GroundWay(enemy.Position() - body.position);
    skillFor = mortar.rest;
    unit.record.counters.AddUseCount(CalcSkillType::Vorlakin);
    motion.Play("Mortar");
    unit.battle.effects.Sound(6635);
    unit.battle.effects.Play("Muzzle", from, {.way = way, .scale = 2, .tint = unit.look.Glow()});
    Shot grenade{.owner = unit.UnitNumber(), .position = from, .way = way, .speed = mortar.speed, .life = mortar.distance / mortar.speed,
                 .radius = 2, .effect = "Shell", .tint = unit.look.Glow(), .scale = 1.6f};
    grenade.meet = [this](Shot& flying, Enemy& met) {
        Hit(met, flying.position, true);
        return false;
    };
    grenade.end = [this, blast = mortar.blast, life = mortar.blastLife](Shot& flown) {
        glm::vec3 const place = GroundPoint(flown.position);
        unit.battle.effects.Play("Explosion_Mortar", place, {.scale = blast / 12});
        unit.battle.effects.Sound(6636);
        Strike(Region::Circle(blast), PlaceTowards(place, {0, 0, 1}), life, setting.hits);
    };
    unit.squad.shots.Fire(std::move(grenade));
}

}
