#include "battle/skills/SkillPlay.h"

#include "battle/Regions.h"
#include "battle/units/Squad.h"
#include "platform/content/ContentFile.h"
#include "platform/world/Model.h"
#include "utility/Sequences.h"

namespace ziz::Battle {

namespace {

using Skill::Data::SkillControllerType;

/// Of skills that have no timeline of their own.
std::string_view UsualTimeline(Master::SkillProgramRecord const& program)
{
    switch (program.controllerType)
    {
    case SkillControllerType::ReactiveArmor: return "ReactiveArmor";
    case SkillControllerType::SupportBombardmentRequest: return "Bombardment";
    case SkillControllerType::AssaultArmor: return "AssaultArmor";
    default: return "Support";
    }
}

/// The same timeline serves skills that leave their unit where it stands.
bool Moves(Master::SkillProgramRecord const& program, CalcSkillType kind)
{
    return kind == CalcSkillType::PilotSkill ? !program.characterSkillRestrictSkilMove : !program.zurSkillRestrictSkillMove;
}

/// Several skills may share a timeline, and each play only some of its tracks.
bool Plays(Master::SkillProgramRecord const& program, TimelineTrack const& track)
{
    auto const& names = program.timeLineTrackNames;
    return names.empty() || std::ranges::find(names, track.name) != names.end();
}

/// Its name comes from a table, and leads nowhere else.
std::shared_ptr<Timeline const> TimelineOf(Master::SkillProgramRecord const& program)
{
    static std::map<std::string, std::shared_ptr<Timeline const>, std::less<>> known;
    std::string_view const name = program.timeLinePaths.empty() ? UsualTimeline(program) : std::string_view(program.timeLinePaths.back());
    if (auto const found = known.find(name); found != known.end())
        return found->second;
    bool const isPlain = std::ranges::all_of(name, [](char letter) { return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_'; });
    return known[std::string(name)] = isPlain ? Timeline::Load(ContentPath(fmt::format("battle/skills/{}.timeline", name))) : std::make_shared<Timeline>();
}

}

SkillPlay::Receiver const SkillPlay::receivers[] = {
    {"SkillAttack", [](SkillPlay& play, TimelineEvent const& event) { play.attacks.Strike(event.Parameters<ZURSkillAttackParameter>().attackNumber); }},
    {"StartSkillGunShoot", [](SkillPlay& play, TimelineEvent const& event) { play.attacks.Shoot(event.Parameters<ZURSkillAttackGunShootParam>()); }},
    {"SetSkillCollision", [](SkillPlay& play, TimelineEvent const& event) { play.attacks.Collide(event.Parameters<ZURSkillSetSkillCollision>(), {}); }},
    {"StartSkillColliderRotate", [](SkillPlay& play, TimelineEvent const& event) { play.attacks.Turn(event.Parameters<ZURSkillAttackColliderRotateParam>().rotateNumber, true); }},
    {"EndSkillColliderRotate", [](SkillPlay& play, TimelineEvent const& event) { play.attacks.Turn(event.Parameters<ZURSkillAttackColliderRotateParam>().rotateNumber, false); }},
    {"SetBuffDebuff", [](SkillPlay& play, TimelineEvent const& event) { play.ApplyBuffs(event.Parameters<ZURSkillApplyBuffDebuff>().isBuff); }},
    {"StartSkillBodyMove", [](SkillPlay& play, TimelineEvent const&) {
         if (auto const* row = Master::SkillAttackMoveMaster::GetById(play.program->skillId))
             play.Dash(row->distance, row->duration, row->moveSeId);
     }},
    {"EndSkillBodyMove", [](SkillPlay& play, TimelineEvent const&) { play.move.Stop(); }},
    {"SetSkillBodyMoveSpeed", [](SkillPlay& play, TimelineEvent const& event) {
         if (play.dashed)
             play.move.GoInstead(play.DashGoal(), event.Parameters<SkillDuration>().duration);
     }},
    {"MovePosition", [](SkillPlay& play, TimelineEvent const& event) {
         auto const param = event.Parameters<ZURSkillMovePositionParam>();
         play.Dash(param.distance, param.duration, 0);
     }},
    {"MoveTarget", [](SkillPlay& play, TimelineEvent const& event) { play.MoveTarget(event.Parameters<ZURSkillMoveTargetParam>()); }},
    {"ReturnPosition", [](SkillPlay& play, TimelineEvent const& event) { play.move.GoTo(play.startPlace, event.Parameters<SkillDuration>().duration); }},
    {"SetDirection", [](SkillPlay& play, TimelineEvent const& event) { play.TurnBy(event.Parameters<SkillDirection>().degree, false); }},
    {"SetDirectionWorld", [](SkillPlay& play, TimelineEvent const& event) { play.TurnBy(event.Parameters<SkillDirection>().degree, true); }},
    {"SetEnemyDirection", [](SkillPlay& play, TimelineEvent const&) { play.TurnToEnemy(); }},
    {"PlayAfterimage", [](SkillPlay& play, TimelineEvent const& event) { play.unit.look.LeaveAfterimage(event.Parameters<ZURSkillAfterimageParam>()); }},
    {"ShowEffect", [](SkillPlay& play, TimelineEvent const& event) { play.ShowEffect(event.Parameters<ZURSkillShowEffectParam>()); }},
    {"PlayCamerawork", [](SkillPlay& play, TimelineEvent const& event) {
         auto const param = event.Parameters<ZURSkillCameraworkParam>();
         play.hasMovedCamera = true;
         play.unit.battle.camera->StartSkillCamerawork(play.unit, param.cameraworkMoveTime, param.cameraworkOffset, param.isAllowInterruption);
     }},
    {"ResetCamerawork", [](SkillPlay& play, TimelineEvent const& event) {
         auto const param = event.Parameters<ZURSkillCameraworkParam>();
         play.hasMovedCamera = false;
         play.unit.battle.camera->ResetSkillCamerawork(play.unit, param.cameraworkResetTime, param.isAllowInterruption);
     }},
    {"Shake", [](SkillPlay& play, TimelineEvent const& event) { play.unit.battle.camera->StartShake(event.Parameters<CameraShake>()); }}};

void SkillPlay::Start(Master::SkillProgramRecord const& wanted, SkillAim wantedAim)
{
    program = &wanted;
    aim = std::move(wantedAim);
    timeline = TimelineOf(wanted);
    startPlace = unit.Position();
    dashed.reset();
    age = 0;
    attacks.Begin(wanted, aim);
}

void SkillPlay::Stop()
{
    attacks.Stop();
    move.Stop();
    if (startSound)
        startSound->Stop();
    age = HUGE_VALF;
    EndEffects();
    if (std::exchange(hasMovedCamera, false))
        unit.battle.camera->ResetSkillCamerawork(unit, 0, true);
}

bool SkillPlay::IsActing() const { return timeline && age < (program->timeLinePaths.empty() ? program->duration : timeline->duration); }

/// What has ended by itself soon serves others.
void SkillPlay::EndEffects()
{
    std::erase_if(shown, [&](Shown const& each) {
        bool const isAlive = each.effect && each.effect->IsAlive();
        if (isAlive && each.until <= age)
            each.effect->Stop();
        return !isAlive || each.until <= age;
    });
}

bool SkillPlay::Update(float seconds)
{
    if (unit.IsFrozen())
        return true;
    float const from = age;
    age += seconds;
    auto const isNow = [&](float time) { return time >= from && time < age; };
    PlayStartSound(from);
    for (auto const& track : timeline->tracks)
        if (Plays(*program, track))
            for (auto const& clip : track.clips)
                if (isNow(clip.start))
                    Begin(clip);
    for (auto const& event : timeline->events)
        if (isNow(event.time))
            if (auto const* found = FirstWith(receivers, event.receiver, &Receiver::name))
                found->answer(*this, event);
    if (Moves(*program, kind))
        move.Update(seconds);
    attacks.Update(seconds);
    EndEffects();
    return IsActing() || !attacks.IsOver();
}

void SkillPlay::Begin(TimelineClip const& clip)
{
    if (clip.kind == "state")
        unit.motion.Play(clip.name);
    else if (clip.kind == "effect" && unit.Object())
        ShowClip(clip);
}

void SkillPlay::ShowClip(TimelineClip const& clip)
{
    auto const param = clip.Parameters<SkillEffectClip>();
    auto& machine = *unit.Object();
    auto* node = param.parentNodeName.empty() ? nullptr : machine.FindDeep(param.parentNodeName);
    auto* effect = unit.battle.effects.Follow(clip.name, node ? *node : machine, {.tint = unit.look.Glow()});
    if (!effect)
        return;
    auto& object = effect->Object();
    object.transform.localPosition = param.position;
    object.transform.localScale = param.scale;
    glm::quat const turn(glm::radians(param.rotation));
    if (param.attachOption == AttachOption::FirstRotation)
        object.transform.localRotation = turn;
    else
        object.transform.SetRotation(param.attachOption == AttachOption::None ? turn : machine.transform.Rotation() * turn);
    if (param.worldPosition)
        object.SetParent(unit.battle.world.Get(), true);
    shown.push_back({*effect, clip.end});
}

/// Two kinds are heard when something happens, not when they begin.
void SkillPlay::PlayStartSound(float from)
{
    bool const isLate = program->controllerType == SkillControllerType::AssaultArmor || program->controllerType == SkillControllerType::SupportBombardmentRequest;
    float const time = isLate ? 1 : 0;
    auto const* sounds = Master::SkillAttackSeMaster::GetById(program->skillId);
    if (time >= from && time < age && sounds)
        startSound = unit.look.Lasting(unit.battle.effects.Sound(sounds->skillStart));
}

void SkillPlay::ShowEffect(ZURSkillShowEffectParam const& param)
{
    glm::vec3 const way = param.isCharaDirection ? unit.Forward() : glm::vec3(0, 0, 1);
    auto const place = PlaceTowards(param.isAimed ? aim.place : unit.Position(), way) * PlaceAt(param.offsetPosition, param.offsetEuler);
    EffectLook const look{.way = place[2], .scale = param.scale, .tint = unit.look.Glow()};
    if (!param.terminateEffect.empty())
        unit.battle.timers.After(param.validTime, [&effects = unit.battle.effects, name = param.terminateEffect, place, look] { effects.Play(name, place[3], look); });
    for (auto& each : shown)
        if (!param.isDuplicatePlay && each.effect && each.effect->name == param.effect)
            each.until = 0;

    auto* effect = unit.battle.effects.Play(param.effect, place[3], look);
    if (effect && param.isMoveFollow)
        effect->Object().SetParent(unit.Object(), true);
    if (effect && (param.isMoveFollow || param.validTime > 0 || program->controllerType == SkillControllerType::SupportBombardmentRequest))
        shown.push_back({*effect, param.validTime > 0 ? age + param.validTime : HUGE_VALF});
}

void SkillPlay::ApplyBuffs(bool isBuff)
{
    unit.record.CheckSkillBuffs(kind, nullptr, false, 0, false);
    unit.look.Sound(isBuff ? "se_zur_buff" : "se_zur_debuff");
}

// Where the unit goes and looks

void SkillPlay::Dash(glm::vec3 distance, float duration, int sound)
{
    dashed = distance;
    move.GoTo(DashGoal(), duration, sound);
}

/// So far as it sees it, or the place that the skill is aimed at.
glm::vec3 SkillPlay::DashGoal() const
{
    bool const isRush = program->selectType == Skill::Data::SkillSelectType::SelectRegion;
    return isRush ? aim.place : unit.Position() + unit.Turned(*dashed);
}

Enemy* SkillPlay::Choose(SkillMoveTarget target) const
{
    std::vector<Enemy*> fit;
    for (auto const& each : aim.targets)
        if (auto* enemy = static_cast<Enemy*>(each.Get()); enemy && !enemy->IsNotTargeted())
            fit.push_back(enemy);
    if (target >= SkillMoveTarget::TypeAlienT)
    {
        auto const type = EnemyType(int(EnemyType::AlienT) + int(target) - int(SkillMoveTarget::TypeAlienT));
        auto const found = std::ranges::find(fit, type, [](Enemy const* enemy) { return enemy->Stats().type; });
        return found == fit.end() ? nullptr : *found;
    }
    auto const rank = [&](Enemy const* enemy) {
        bool const isByHp = target == SkillMoveTarget::LowestHP || target == SkillMoveTarget::HighestHP;
        float const value = isByHp ? float(enemy->CurrentHp()) : DistanceTo(unit.Position(), *enemy);
        return target == SkillMoveTarget::Far || target == SkillMoveTarget::HighestHP ? -value : value;
    };
    auto const best = std::ranges::min_element(fit, {}, rank);
    return best == fit.end() ? nullptr : *best;
}

void SkillPlay::MoveTarget(ZURSkillMoveTargetParam const& param)
{
    auto* enemy = Choose(param.target);
    attacks.Choose(enemy);
    if (enemy)
        move.GoAt(*enemy, param);
}

void SkillPlay::TurnBy(float degrees, bool isWorld)
{
    glm::vec3 const from = isWorld ? glm::vec3(0, 0, 1) : unit.Forward();
    unit.mover.walker.forward = glm::angleAxis(glm::radians(degrees), glm::vec3(0, 1, 0)) * from;
}

void SkillPlay::TurnToEnemy()
{
    if (auto const* enemy = NearestEnemy(unit.battle, unit.Position()))
        unit.mover.walker.LookAt(enemy->Position());
}

}
