#include "devkit/world/SampleBattle.h"

#include "platform/Frame.h"
#include "platform/content/Animator.h"
#include "platform/content/ContentFile.h"
#include "platform/world/Laser.h"
#include "platform/world/ModelInstance.h"
#include "platform/world/Stage.h"
#include "platform/world/Trail.h"

#include <random>

namespace ziz::devkit {

using glm::vec3;

namespace {

struct Fighter
{
    std::string_view model, state, weapon, shield;
    vec3 place;
    float turn, from;
};

Fighter const firstSquad[] = {
    {"zur_1000", "LongBlade1", "weapon_1001", "", {-12, 0, -46}, -6, 0.2f},
    {"zur_1100", "Guard", "weapon_1002", "", {13, 0, -40}, 4, 0},
    {"zur_2100", "Boost", "weapon_1003", "", {-36, 0, -30}, 24, 0},
    {"zur_2000", "GunAttack", "weapon_2003", "", {27, 0, -54}, 7, 0}};

Fighter const secondSquad[] = {
    {"zur_3000", "GunAttack", "weapon_2001", "", {-6, 0, -52}, 6, 0},
    {"zur_3100", "Boost", "weapon_1004", "", {18, 0, -30}, -10, 0},
    {"zur_1000", "Guard", "weapon_1001", "part_shield", {-32, 0, -40}, 18, 0},
    {"zur_2100", "LongBlade1", "weapon_1001", "", {31, 0, -44}, -8, 0.2f}};

Color GlowOf(SceneObject const& machine)
{
    return machine.Get<ModelInstance>()->GetModel()->paint.at("glow");
}

void Shoot(SceneObject const& weapon, Color const& color)
{
    constexpr float Range = 92;
    auto& muzzle = *weapon.FindDeep("LaunchPosition");
    PlayEffect(muzzle, "Explosion", {0, 0, Range});
    PlayEffect(muzzle, "Beam", vec3(0), color).Object().Add<Laser>().range = Range;
    PlayEffect(muzzle, "Muzzle", vec3(0), color);
}

void AddFighter(SceneObject& parent, Fighter const& fighter, bool leads)
{
    auto& machine = AddMachine(parent, fighter.model, fighter.place, fighter.turn, fighter.state, fighter.from);
    auto& weapon = Arm(machine, fighter.weapon);
    if (!fighter.shield.empty())
        Arm(machine, fighter.shield, "ShieldAttach_L");
    PlayEffect(machine, "UnitMark", vec3(0), leads ? Color(1, 0.71f, 0.17f, 1) : Color(0.66f, 0.76f, 0.77f, 1));
    if (fighter.state == "GunAttack")
        Shoot(weapon, GlowOf(machine));
    if (fighter.state == "LongBlade1")
    {
        auto& trail = weapon.Add<Trail>();
        trail.color = GlowOf(weapon);
        trail.Cut(true);
    }
    if (fighter.state != "Boost")
        return;
    auto const behind = fighter.place - machine.transform.Forward() * 11.f;
    AddMachine(parent, fighter.model, behind, fighter.turn, fighter.state, fighter.from).Get<ModelInstance>()->opacity = 0.6f;
    PlayEffect(machine, "MoveStart", vec3(0), platform::Stage::Current()->ground.low);
    for (auto const* burner : {"OffsetL", "OffsetR"})
        PlayEffect(*machine.FindDeep(burner), "Burner", {0, 0, -1}, GlowOf(machine));
}

/// What befalls some of the aliens.
struct Blow
{
    std::string_view model;
    int index;
    std::string_view effect;
    Color tint;
};

Blow const blows[] = {
    {"Alien_T", 0, "Hit", {1, 0.85f, 0.4f, 1}}, {"Alien_T", 3, "AlienDeath", {0.8f, 0.3f, 1, 1}}, {"Alien_T", 7, "Cut_Burning", White},
    {"Alien_T", 12, "Hit_Corrosion", White}, {"Alien_T", 20, "AlienDeath", {0.8f, 0.3f, 1, 1}}, {"Alien_G", 1, "Hit_Electromagnetic", White},
    {"Alien_G", 4, "Cut", {0.4f, 0.9f, 1, 1}}, {"Alien_D", 0, "LockOn", {1, 0.4f, 0.3f, 1}}, {"Alien_D", 1, "ShieldHit", {0.4f, 0.7f, 1, 1}}};

/// So many of a kind, from near to far.
struct Rank
{
    std::string_view model;
    int count;
    float near, far, size, room;
};

Rank const ranks[] = {{"Alien_Boss", 1, 110, 111, 2, 14}, {"Alien_D", 5, 40, 130, 1.15f, 9}, {"Alien_G", 10, 34, 150, 1.2f, 7},
                      {"Alien_L", 5, 100, 170, 1.2f, 6}, {"Alien_T", 29, 26, 150, 1.1f, 6}};

void AddSwarm(SceneObject& parent)
{
    std::mt19937 random(12);
    auto const pick = [&](float low, float high) { return std::uniform_real_distribution<float>(low, high)(random); };
    vec3 const middle{0, 0, -46};
    std::vector<std::pair<vec3, float>> taken;
    for (auto const& unit : parent.GetChildren())
        taken.emplace_back(unit->transform.localPosition, 9);
    for (auto const& rank : ranks)
        for (int i = 0, tries = 0; i < rank.count && tries < 2000; ++tries)
        {
            auto const angle = glm::radians(rank.count == 1 ? 1.f : pick(-62, 62));
            auto const place = middle + vec3(std::sin(angle), 0, std::cos(angle)) * pick(rank.near, rank.far);
            if (std::ranges::any_of(taken, [&](auto const& other) { return glm::distance(other.first, place) < other.second + rank.room; }))
                continue;
            taken.emplace_back(place, rank.room);
            auto const turn = glm::degrees(std::atan2(middle.x - place.x, middle.z - place.z)) + pick(-14, 14);
            auto& alien = AddMachine(parent, rank.model, place, turn, "Walk", pick(0, 2));
            alien.transform.localScale = vec3(rank.size);
            for (auto const& blow : blows)
                if (blow.model == rank.model && blow.index == i)
                    PlayEffect(alien, blow.effect, {0, 4, rank.room / 2}, blow.tint);
            ++i;
        }
}

}

SceneObject& AddMachine(SceneObject& parent, std::string_view model, vec3 place, float turn, std::string_view state, float from)
{
    auto& machine = parent.AddChild(std::string(model));
    machine.transform.localPosition = place;
    machine.transform.localRotation = glm::angleAxis(glm::radians(turn), vec3(0, 1, 0));
    machine.Add<ModelInstance>().SetModel(Model::Load(ContentPath(fmt::format("world/models/{}.tree", model))));
    if (state.empty())
        return machine;
    auto& animator = machine.Add<Animator>();
    animator.Play(state);
    animator.Step(from);
    return machine;
}

SceneObject& Arm(SceneObject& machine, std::string_view model, std::string_view node)
{
    return AddMachine(*machine.Get<ModelInstance>()->Node(node), model, vec3(0), 0, "");
}

Effect& PlayEffect(SceneObject& parent, std::string_view name, vec3 place, Color const& tint)
{
    auto& effect = parent.AddChild(std::string(name)).Add<Effect>();
    effect.Object().transform.localPosition = place;
    effect.name = name;
    effect.tint = tint;
    effect.Play();
    return effect;
}

void AddStage(SceneObject& parent, std::string_view stage)
{
    parent.Add<platform::Stage>().stage = StageData::Load(ContentPath(fmt::format("world/stages/{}.tree", stage)));
}

void AddSampleBattle(SceneObject& parent, std::string_view stage, bool isFirstSquad)
{
    AddStage(parent, stage);
    for (auto const& fighter : isFirstSquad ? firstSquad : secondSquad)
        AddFighter(parent, fighter, &fighter == firstSquad || &fighter == secondSquad);
    AddSwarm(parent);
    PlayEffect(parent, "Explosion_Large", {-72, 0, 48});
    PlayEffect(parent, "Explosion", {8, 0, 2});
}

void Look(Camera& camera, vec3 from, vec3 at)
{
    camera.Object().transform.SetPosition(from);
    camera.Object().transform.SetRotation(glm::quatLookAtLH(glm::normalize(at - from), vec3(0, 1, 0)));
}

void LookAtBattle(Camera& camera, bool isAbove)
{
    camera.fieldOfView = 42;
    if (isAbove)
        return Look(camera, {0, 122, -128}, {0, 0, 2});
    Look(camera, {1, 17, -97}, {1, 10.5f, 0});
}

void LetPass(double seconds)
{
    for (constexpr double Step = 1 / 60.0; seconds > 0; seconds -= Step)
        GetFrame().Run(Step);
}

}
