#include "battle/units/UnitLook.h"

#include "app/sound/Sound.h"
#include "battle/BattleContext.h"
#include "battle/effects/ElementLook.h"
#include "battle/effects/Highlight.h"
#include "battle/units/FightingStyle.h"
#include "master/character/Sound.h"
#include "master/skill/SkillProgram.h"
#include "platform/world/ModelInstance.h"

namespace ziz::Battle {

namespace {

constexpr float BodyRadius = 5;
Color const LedMark{1, 0.71f, 0.17f, 1}, OtherMark{0.66f, 0.76f, 0.77f, 1};

Effect& HangMark(SceneObject& machine, std::string_view name, Color const& tint, float height)
{
    auto& effect = machine.AddChild(std::string(name)).Add<Effect>();
    effect.Object().transform.localPosition.y = height;
    effect.name = name;
    effect.tint = tint;
    return effect;
}

}

UnitLook::UnitLook(BattleContext& battle, UnitStats const& stats, Motion& motion) : battle(battle), stats(stats), motion(motion)
{
    if (!battle.world)
        return;
    auto& machine = battle.world->AddChild(fmt::format("Unit{}", stats.unitNumber));
    object = machine;
    machine.tag = "Player";
    machine.layer = LayerNumber("Player");
    auto& model = machine.Add<ModelInstance>();
    model.SetModel(Model::Load(ModelFile(stats.model)));
    if (auto const paint = model.GetModel()->paint.find("glow"); paint != model.GetModel()->paint.end())
        glow = paint->second;
    motion.Show(machine.Add<Animator>());

    agent = machine.Add<NavigationAgent>();
    agent->radius = BodyRadius;
    effects.emplace(battle, machine, stats.isGate);
    mark = HangMark(machine, "UnitMark", OtherMark, battle.tuning.positionIndicatorRiftUp);
    mark->Object().transform.localScale = glm::vec3(battle.tuning.pcMarkerSize);
    if (stats.isGate)
        return;

    range = HangMark(machine, "RangeMark", LedMark, battle.tuning.attackRangeIndicatorRiftUp);
    range->Object().SetActive(false);
    Arm(ZURAttackType::Normal, stats.weaponModel, stats.hold, stats.rightGrip, stats.leftGrip);
    SwitchWeapon(ZURAttackType::Normal);
}

UnitLook::~UnitLook()
{
    for (auto const& sound : lasting)
        if (sound)
            sound->Stop();
    if (object)
        object->Destroy();
}

SceneObject& UnitLook::Hang(SceneObject& node, std::string_view model)
{
    auto& thing = node.AddChild(std::string(model));
    thing.Add<ModelInstance>().SetModel(Model::Load(ModelFile(model)));
    thing.SetActive(false);
    return thing;
}

std::vector<Ref<SceneObject>> UnitLook::PutInHands(std::string_view model, data::rt::HoldType hold, data::rt::GripType right, data::rt::GripType left)
{
    using data::rt::HoldType;
    std::vector<Ref<SceneObject>> weapons;
    for (bool const isRight : {true, false})
    {
        auto* hand = model.empty() ? nullptr : Node(isRight ? "WeaponAttach_R" : "WeaponAttach_L");
        if (!hand || (hold != HoldType::Both && hold != (isRight ? HoldType::Right : HoldType::Left)))
            continue;
        auto const& weapon = weapons.emplace_back(Hang(*hand, model));
        if ((isRight ? right : left) == data::rt::GripType::Underhand)
            weapon->transform.localRotation = glm::angleAxis(glm::pi<float>(), glm::vec3(0, 1, 0));
    }
    return weapons;
}

void UnitLook::Arm(ZURAttackType type, std::string_view model, data::rt::HoldType hold, data::rt::GripType right, data::rt::GripType left)
{
    for (auto const& weapon : PutInHands(model, hold, right, left))
    {
        auto* launch = weapon->FindDeep("LaunchPosition");
        held.push_back({type, weapon});
        if (launch && !muzzle)
            muzzle = launch;
        else if (!launch)
            AddTrail(*weapon);
    }
}

SceneObject* UnitLook::MuzzleOf(int weapon) const
{
    for (auto const& each : held)
        if (each.object && each.object->IsActiveSelf() && weapon-- == 0)
        {
            auto* launch = each.object->FindDeep("LaunchPosition");
            return launch ? launch : each.object.Get();
        }
    return nullptr;
}

void UnitLook::AddTrail(SceneObject& weapon)
{
    weapon.Add<Trail>().color = glow;
}

void UnitLook::Wear(ZURAttackType type, std::string_view model, std::string_view node)
{
    if (auto* place = model.empty() ? nullptr : Node(node))
        held.push_back({type, Hang(*place, model)});
}

void UnitLook::ArmForSkill(ZURAttackType type, Master::SkillWeaponRecord const& skill)
{
    if (!object)
        return;
    Arm(type, skill.weaponName, skill.holdType, skill.right, skill.left);
    Wear(type, skill.addWeaponName1, skill.node1);
    Wear(type, skill.addWeaponName2, skill.node2);
    hidesRack[size_t(type)] = skill.backpackHidden;
}

/// For a skill without weapons of its own, its hands are empty.
void UnitLook::SwitchWeapon(ZURAttackType type)
{
    shown = type;
    bool const isWielding = std::ranges::any_of(held, &Held::isWielded);
    for (auto const& each : held)
        if (each.object)
            each.object->SetActive(each.type == type && (type != ZURAttackType::Normal || each.isWielded == isWielding));
    if (auto* rack = Node("WeaponRack"))
        rack->SetActive(!hidesRack[size_t(type)]);
}

void UnitLook::Wield(FightingStyle const* style)
{
    std::erase_if(held, [](Held const& each) {
        if (each.isWielded && each.object)
            each.object->Destroy();
        return each.isWielded;
    });
    if (style)
        for (auto const& weapon : PutInHands(style->weapon, style->hold, stats.rightGrip, stats.leftGrip))
        {
            AddTrail(*weapon);
            held.push_back({.type = ZURAttackType::Normal, .object = weapon, .isWielded = true});
        }
    SwitchWeapon(shown);
}

/// The weapons of skills never take on an element, and those that are named keep theirs.
void UnitLook::SwitchTrails(bool isOn, AttributeEffect element, std::string_view names)
{
    auto const color = ElementLook::Of(element).trail.value_or(glow);
    for (auto const& each : held)
        if (auto* trail = each.object && each.object->name.starts_with(names) ? each.object->Get<Trail>() : nullptr)
        {
            if (isOn && names.empty())
                trail->color = each.type == ZURAttackType::Normal ? color : glow;
            trail->Cut(isOn);
        }
}

void UnitLook::Splash()
{
    constexpr int HitsForMore = 20;
    int const level = ++splashes / HitsForMore;
    if (object && splashes % HitsForMore == 0 && level <= MostStains)
        Stain(*object, level);
}

void UnitLook::Place(glm::vec3 position, glm::vec3 forward)
{
    if (!object)
        return;
    object->transform.localPosition = position;
    object->transform.localRotation = glm::angleAxis(std::atan2(forward.x, forward.z), glm::vec3(0, 1, 0));
}

void UnitLook::Update(float seconds, bool isMoving, float reach)
{
    if (!effects)
        return;
    effects->Update(seconds, isMoving);
    if (!range)
        return;
    range->Object().transform.localScale = glm::vec3(reach);
    range->Object().transform.SetRotation({1, 0, 0, 0});
}

void UnitLook::SetLed(bool isLed)
{
    if (!mark)
        return;
    mark->tint = isLed ? LedMark : OtherMark;
    mark->Play();
    if (range)
        range->Object().SetActive(isLed);
}

void UnitLook::Highlight(SkillHighlightType type) { Battle::Highlight(object.Get(), type); }

void UnitLook::HoldEffects(bool isHeld) const
{
    if (object)
        for (auto* effect : object->GetAllInChildren<Effect>())
            effect->Hold(isHeld);
}

void UnitLook::HoldTrails(bool isHeld) const
{
    if (object)
        for (auto* trail : object->GetAllInChildren<Trail>(true))
            trail->Hold(isHeld);
}

void UnitLook::Hide()
{
    if (object)
        object->SetActive(false);
}

Ref<Modules::SoundElement> UnitLook::Speak(int Master::SoundVoiceRecord::*line) const
{
    auto const* lines = Master::SoundVoiceMaster::GetById(stats.characterId);
    return object && lines && lines->*line ? ziz::Sound::Voice(lines->*line) : nullptr;
}

void UnitLook::SpeakSkill()
{
    if (object)
        ziz::Sound::StopVoice();
    call = Speak(&Master::SoundVoiceRecord::battleCharacterSkill);
}

void UnitLook::SpeakAttack()
{
    using Lines = Master::SoundVoiceRecord;
    auto const line = battle.dice.Hits(0.5f) ? &Lines::battleZurSkill1 : &Lines::battleZurSkill2;  // also for nobody to hear: the dice are the battle's
    if (!call)
        call = Speak(line);
}

Ref<Modules::SoundElement> UnitLook::Sound(std::string_view cue) const
{
    return object ? ziz::Sound::Se(Modules::Cue{"se/battle/zur", std::string(cue)}) : nullptr;
}

Ref<Modules::SoundElement> UnitLook::Lasting(Ref<Modules::SoundElement> sound)
{
    std::erase_if(lasting, [](auto const& each) { return !each; });
    return sound ? lasting.emplace_back(sound) : sound;
}

void UnitLook::HoldSounds(bool isHeld) const
{
    for (auto const& sound : lasting)
        if (sound)
            isHeld ? sound->Pause() : sound->Resume();
}

}
