#include "battle/effects/ZurEffects.h"

#include "battle/BattleContext.h"
#include "battle/Regions.h"
#include "battle/effects/ElementLook.h"
#include "framework/sound/SoundManagement.h"
#include "platform/world/Camera.h"
#include "platform/world/ModelInstance.h"

namespace ziz::Battle {

namespace {

constexpr float SparkTime = 2;
constexpr float MiddleHeight = 9;

/// The first one of a weapon kind. Others are silent.
constexpr std::pair<int, int> swingSounds[] = {{1001, 6560}, {1002, 6566}, {1003, 6570}};

/// None that isn't there, and none if the player has switched effects off.
void Start(std::vector<Ref<Effect>> const& effects)
{
    for (auto const& effect : effects)
        if (effect)
            effect->Play();
}

void End(std::vector<Ref<Effect>> const& effects)
{
    for (auto const& effect : effects)
        if (effect)
            effect->Stop();
}

/// A tower's floor splinters.
std::string OnGround(BattleContext const& battle, std::string effect)
{
    return battle.setup.stage.fieldEffectType == FieldEffectType::Hive ? effect + "_Hive" : effect;
}

}

ZurEffects::ZurEffects(BattleContext& battle, SceneObject& machine, bool isGate) : battle(battle), machine(machine), isGate(isGate)
{
    if (auto const* model = machine.GetInChildren<ModelInstance>(true); model && model->GetModel())
        if (auto const paint = model->GetModel()->paint.find("glow"); paint != model->GetModel()->paint.end())
            glow = paint->second;

    for (auto const* name : {"OffsetL", "OffsetR"})
        if (auto* node = machine.FindDeep(name))
            burners.push_back(battle.effects.Hang("Burner", *node, {0, 0, -1}, {.tint = glow}));
    for (auto const* name : {"Foot_L", "Foot_R"})
        if (auto* node = machine.FindDeep(name))
            sparks.push_back(battle.effects.Hang("FootSparks", *node));
    smoke = battle.effects.Hang(OnGround(battle, "MoveSmoke"), machine, {}, {.tint = battle.effects.Dust()});
    barrier = battle.effects.Hang("Barrier", machine, {}, {.tint = *ParseColor("barrier"), .isVital = true});
}

void ZurEffects::Update(float seconds, bool isMoving)
{
    if (sparksFor > 0 && (sparksFor -= seconds) <= 0)
        End(sparks);
    if (sparksWaitFor <= 0)
        return;
    sparksWaitFor -= seconds;
    if (isMoving && sparksWaitFor > 0)
        ShowSparks();
}

void ZurEffects::ShowSparks()
{
    sparksWaitFor = 0;
    if (sparksFor <= 0)
        Start(sparks);
    sparksFor = SparkTime;
}

void ZurEffects::GroundSparks(bool isOn)
{
    sparksWaitFor = 0;
    if (!isOn)
    {
        sparksFor = 0;
        End(sparks);
    }
    else if (battle.conditions.IsGameStart())
        sparksWaitFor = SparkTime;
    else
        ShowSparks();
}

void ZurEffects::MoveStart(glm::vec3 way)
{
    if (!machine)
        return;
    battle.effects.Play(OnGround(battle, "MoveStart"), machine->transform.Position(), {.way = way, .tint = battle.effects.Dust(), .isHeld = true});
    if (smoke)
        smoke->Play();
    BurnersOn();
}

void ZurEffects::MoveEnd()
{
    if (smoke)
        smoke->Stop();
    BurnersOff();
    GroundSparks(false);
}

void ZurEffects::BurnersOn()
{
    areBurnersOn = true;
    Start(burners);
}

void ZurEffects::BurnersOff()
{
    if (!std::exchange(areBurnersOn, false))
        return;
    End(burners);
    for (auto const& burner : burners)
        if (burner)
            battle.effects.Follow("Burner_Flash", burner->Object(), {.tint = glow});
}

void ZurEffects::GunFire(SceneObject& muzzle)
{
    battle.effects.Follow("Muzzle", muzzle, {.tint = glow});
}

void ZurEffects::Slash(AttributeEffect element, glm::vec3 degrees, float scale)
{
    auto const& name = ElementLook::Of(element).slash;
    if (!machine || name.empty())
        return;
    auto const& transform = machine->transform;
    auto* effect = battle.effects.Play(name, transform.Position() + glm::vec3(0, MiddleHeight, 0), {.scale = scale});
    if (effect)
        effect->Object().transform.SetRotation(transform.Rotation() * glm::quat(glm::radians(degrees)));
}

void ZurEffects::Damage(bool isCut)
{
    if (!machine)
        return;
    auto* chest = machine->FindDeep("Spine03");
    battle.effects.PlayAmongMany(isGate ? "GateHit" : isCut ? "Damage_Cut" : "Damage", (chest ? chest : machine.Get())->transform.Position());
}

void ZurEffects::Barrier()
{
    if (machine)
        battle.effects.Follow("BarrierFlash", *machine, {.tint = *ParseColor("barrier"), .isVital = true, .isHeld = true});
}

void ZurEffects::SwitchBarrier(bool isOn)
{
    if (barrier && isOn != barrier->IsAlive())
        isOn ? barrier->Play() : barrier->Stop();
}

void ZurEffects::LandOnBack()
{
    if (machine)
        battle.effects.Play(OnGround(battle, "KnockDown"), machine->transform.Position(), {.tint = battle.effects.Dust(), .isHeld = true});
}

void ZurEffects::StartGetUp()
{
    BurnersOn();
    if (machine)
        battle.effects.Play(OnGround(battle, "GetUp"), machine->transform.Position(), {.tint = battle.effects.Dust()});
}

void ZurEffects::LandingSmoke()
{
    if (machine)
        battle.effects.Play(OnGround(battle, "Landing"), GroundPoint(machine->transform.Position()), {.tint = battle.effects.Dust()});
}

/// The player notices the end of his units though he looks elsewhere.
void ZurEffects::Dead(bool isAlly)
{
    MoveEnd();
    SwitchBarrier(false);
    if (!machine)
        return;
    auto const edge = isAlly ? NearestEdge() : std::nullopt;
    battle.effects.Play(edge ? "ZurDeath_Far" : "ZurDeath", machine->transform.Position(), {.isVital = true});
    if (edge)
        battle.effects.Play("ZurDeath_Flash", *edge, {.isVital = true});
}

std::optional<glm::vec3> ZurEffects::NearestEdge() const
{
    constexpr float Margin = 0.05f, Distance = 90;
    auto const* camera = battle.camera->View();
    if (!camera)
        return {};
    auto const size = camera->Size();
    auto const pixel = camera->ToPixel(machine->transform.Position() + glm::vec3(0, MiddleHeight, 0));
    auto const seen = pixel.z > 0 ? glm::vec2(pixel) : size - glm::vec2(pixel);
    auto const inside = glm::clamp(seen, size * Margin, size * (1 - Margin));
    if (pixel.z > 0 && glm::distance(seen, inside) < size.y * Margin)
        return {};
    auto const ray = camera->ThroughPixel(inside);
    return ray.from + ray.way * Distance;
}

void PlaySwing(BattleContext const& battle, int weaponKind, int motion)
{
    auto const* found = std::ranges::find(swingSounds, weaponKind, &std::pair<int, int>::first);
    if (found != std::end(swingSounds))
        battle.effects.Sound(found->second + motion);
}

void PlayShot(BattleContext const& battle, unsigned which)
{
    constexpr unsigned first = 6574, count = 8;
    battle.effects.Sound(int(first + which % count));
}

void PlayStruck(BattleContext const& battle, bool isCut)
{
    constexpr int cut = 20468;
    if (isCut)
        battle.effects.Sound(cut);
    else
        battle.effects.Sound({"se/battle/weapon", "se_battle_bullet_hit"});
}

}
