#include "devkit/screens/TestField.h"

#include "app/backkey/BackKeyManager.h"
#include "devkit/screens/DebugToast.h"
#include "devkit/world/SampleBattle.h"
#include "platform/Frame.h"
#include "platform/MouseKeys.h"
#include "platform/content/ContentFile.h"
#include "platform/world/Camera.h"
#include "platform/world/Collider.h"
#include "platform/world/TimelinePlayer.h"
#include "platform/world/effects/EffectKind.h"
#include "utility/Random.h"

namespace ziz::devkit {

using glm::vec3;

namespace {

/// Puts it on the ground below.
void Land(SceneObject& object)
{
    constexpr float high = 200;
    auto const place = object.transform.Position();
    if (auto const hit = CastRay(place + vec3(0, high, 0), {0, -1, 0}, 2 * high, {.layers = {"ground"}}))
        object.transform.SetPosition(hit->point);
}

/// Towards what is wanted, at most so far.
float Approach(float value, float wanted, float most) { return value + std::clamp(wanted - value, -most, most); }

}

void TestField::Open(SceneObject& screen, std::string const& stage)
{
    SceneTree::Persistent().Add("TestField").Add<TestField>().Start(screen, stage);
}

void TestField::Start(SceneObject& screen, std::string const& stage)
{
    hidden = screen;
    hidden->SetActive(false);
    AddStage(Object(), stage);
    Object().AddChild("Camera").Add<Camera>();
    craft = AddMachine(Object(), "zur_1000", vec3(0), 0, "Idle");
    walker = AddMachine(Object(), "zur_2100", {0, 0, 60}, 90, "Walk");
    GetFrame().onInput.Subscribe(*this, [this] {
        for (auto const& event : GetFrame().input)
            Hear(event);
    });
    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::AboveWindows, [this] {
        hidden->SetActive(true);
        Object().Destroy();
        return true;
    });
}

void TestField::Hear(InputEvent const& event)
{
    if (event.kind == InputKind::PointerDown || event.kind == InputKind::PointerUp)
        isFiring = event.kind == InputKind::PointerDown;
    if (event.kind == InputKind::KeyUp)
        held.erase(event.key);
    if (event.kind != InputKind::KeyDown || !held.insert(event.key).second)
        return;
    if (event.key == RightMouseButton)
        PlayAhead("Stain", 3);
    if (event.key == Key::Enter)
        PlayNextEffect();
    std::erase_if(aliens, [](auto const& alien) { return !alien; });
    if (event.key == Key::Space)
        LetAlienCome();
    if (event.key == Key::Backspace && !aliens.empty())
        aliens.front()->Get<TimelinePlayer>()->Stop();
    if (event.key == Key::Delete)
        for (auto const& alien : aliens)
            alien->Destroy();
}

void TestField::OnUpdate()
{
    if (!hidden)  // the player was taken to the title
        return Object().Destroy();
    constexpr float walkerTurn = 12;
    float const seconds = GetClock().delta;
    Drive(seconds);
    Fire(seconds);
    MoveShots(seconds);

    auto const round = glm::angleAxis(glm::radians(walkerTurn * seconds), vec3(0, 1, 0));
    walker->transform.SetPosition(round * walker->transform.Position());
    walker->transform.SetRotation(round * walker->transform.Rotation());
    Land(*walker);

    auto const place = craft->transform.Position();
    Look(*Object().GetInChildren<Camera>(), place - craft->transform.Forward() * 60.f + vec3(0, 32, 0), place + vec3(0, 8, 0));
}

void TestField::Drive(float seconds)
{
    constexpr float fastest = 80, gain = 180, fastestTurn = 120, turnGain = 480;
    speed = Approach(speed, held.contains(Key::Up) ? fastest : 0, gain * seconds);
    float const way = float(held.contains(Key::Right)) - float(held.contains(Key::Left));
    turn = Approach(turn, way * fastestTurn, turnGain * seconds);
    auto& transform = craft->transform;
    transform.SetRotation(transform.Rotation() * glm::angleAxis(glm::radians(turn * seconds), vec3(0, 1, 0)));
    transform.SetPosition(transform.Position() + transform.Forward() * speed * seconds);
    Land(*craft);
}

void TestField::Fire(float seconds)
{
    constexpr float pause = 0.4f;
    constexpr size_t most = 4;
    untilShot = std::max(untilShot - seconds, 0.f);
    if (!isFiring || untilShot > 0 || shots.size() >= most)
        return;
    untilShot = pause;
    auto& shot = Object().AddChild("Shot");
    shot.transform.SetPosition(craft->transform.Position() + vec3(0, 8, 0));
    shot.transform.SetRotation(craft->transform.Rotation());
    PlayEffect(shot, "Shell");
    shots.push_back({shot});
}

/// Each ends in a flash.
void TestField::MoveShots(float seconds)
{
    constexpr float fast = 200, range = 200;
    std::erase_if(shots, [&](Shot& shot) {
        auto& transform = shot.object->transform;
        transform.SetPosition(transform.Position() + transform.Forward() * fast * seconds);
        shot.flown += fast * seconds;
        if (shot.flown < range)
            return false;
        PlayEffect(Object(), "Explosion", transform.Position());
        shot.object->Destroy();
        return true;
    });
}

void TestField::PlayAhead(std::string_view effect, float scale)
{
    auto const place = craft->transform.Position() + craft->transform.Forward() * 25.f;
    PlayEffect(Object(), effect, place).Object().transform.localScale = vec3(scale);
}

void TestField::PlayNextEffect()
{
    auto const names = EffectKind::Names();
    auto const name = names[nextEffect++ % names.size()];
    DebugToast::Show(std::string(name));
    PlayAhead(name);
}

void TestField::LetAlienCome()
{
    constexpr size_t most = 50;
    constexpr float around = 25;
    if (aliens.size() >= most)
        return;
    vec3 const place{RandomUtility::RandomInRange(-around, around), 0, RandomUtility::RandomInRange(-around, around)};
    auto& alien = AddMachine(Object(), "Alien_T", place, 0, "Idle");
    Land(alien);
    aliens.emplace_back(alien);
    auto& plan = alien.Add<TimelinePlayer>();
    plan.Bind("alien", &alien);
    plan.onStopped.Subscribe(alien, [&alien] { alien.Destroy(); });
    plan.Play(Timeline::Load(ContentPath(RandomUtility::RandomBool() ? "devkit/AlienWalks.timeline" : "devkit/AlienFights.timeline")));
}

}
