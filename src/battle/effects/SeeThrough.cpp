#include "battle/effects/SeeThrough.h"

#include "battle/BattleContext.h"
#include "battle/effects/StageWalls.h"
#include "platform/world/Camera.h"
#include "platform/world/ModelInstance.h"

namespace ziz::Battle {

namespace {

constexpr float Clearest = 0.35f, ClearestProp = 0.2f, FadeSpeed = 5;
constexpr float ReturnSpeed = 1;         // of a machine: it doesn't flicker while everyone moves
constexpr float ChestHeight = 9, MachineHeight = 18, GateHeight = 32, GateRadius = 18;

float Faded(float opacity, float wanted, float seconds) { return opacity + std::clamp(wanted - opacity, -FadeSpeed * seconds, FadeSpeed * seconds); }

/// Less than half clear, a machine would only glow.
float Shown(float opacity) { return opacity > 0.5f ? 1 : opacity; }

/// Whether it stands between the eye and a point. A gate's near pillar hides whoever is in the gate, too.
bool Hides(PlayerUnit const& pillar, glm::vec3 eye, glm::vec3 point)
{
    float const last = pillar.IsGate() ? 1.05f : 0.97f;
    float const radius = pillar.IsGate() ? GateRadius : pillar.Radius(), height = pillar.IsGate() ? GateHeight : MachineHeight;
    glm::vec2 const from(eye.x, eye.z), way = glm::vec2(point.x, point.z) - from, to = glm::vec2(pillar.Position().x, pillar.Position().z) - from;
    float const share = glm::dot(to, way) / std::max(glm::dot(way, way), 1.0f);
    return share > 0 && share < last && glm::distance(to, way * share) < radius && glm::mix(eye.y, point.y, share) < height;
}

}

/// A comrade hides the led unit, the followed one and whom that fights, or every enemy as long as it fights nobody; a gate whoever is behind it.
bool SeeThrough::IsInTheWay(PlayerUnit const& unit, PlayerUnit const* followed, glm::vec3 eye) const
{
    auto const hides = [&](IDamageApplicable const* other) {
        return other && other != &unit && !other->IsDead() && Hides(unit, eye, other->Position() + glm::vec3(0, ChestHeight, 0));
    };
    auto const hidesEnemy = [&] { return std::ranges::any_of(battle.enemies->Enemies(), hides); };
    if (unit.IsGate())
        return std::ranges::any_of(battle.units->ActiveUnits(), hides) || hidesEnemy();
    auto const* led = battle.units->PosessedUnit();
    if (!followed || &unit == followed || &unit == led)
        return false;
    auto const* target = followed->MainTarget();
    return hides(followed) || hides(led) || (target ? hides(target) : hidesEnemy());
}

void SeeThrough::Update(Camera& camera, StageWalls const& walls, glm::vec3 looked, PlayerUnit const* followed, float seconds)
{
    auto const eye = camera.Object().transform.Position();
    UpdateUnits(followed, eye, seconds);
    UpdateProps(camera, FindHiding(camera, walls, looked), seconds);
    for (size_t const prop : FindAroundEye(camera, walls))
        camera.seenThrough[prop] = ClearestProp;
    UpdateSilhouettes(camera, walls);
}

std::vector<size_t> SeeThrough::FindHiding(Camera const& camera, StageWalls const& walls, glm::vec3 looked)
{
    constexpr float breadth = 0.4f;
    auto const& transform = camera.Object().transform;
    auto const eye = transform.Position(), aside = transform.Right() * (glm::distance(eye, looked) * breadth);
    std::vector<size_t> hiding;
    for (auto const& point : {looked, looked + aside / 2.0f, looked - aside / 2.0f, looked + aside, looked - aside})
        std::ranges::copy(walls.Between(eye, point), std::back_inserter(hiding));
    return hiding;
}

/// Where the picture begins, with some room: the camera may have come into something backwards, or stand in its rim.
std::vector<size_t> SeeThrough::FindAroundEye(Camera const& camera, StageWalls const& walls)
{
    constexpr float room = 4;
    auto const& transform = camera.Object().transform;
    auto const eye = transform.Position();
    std::vector<size_t> around;
    for (auto const& corner : {glm::vec2(0), camera.Size(), glm::vec2(camera.Size().x, 0), glm::vec2(0, camera.Size().y)})
    {
        auto const way = camera.ThroughPixel(corner).way;
        float const begin = camera.near / glm::dot(way, transform.Forward());
        std::ranges::copy(walls.Between(eye - way * room, eye + way * (begin + room)), std::back_inserter(around));
    }
    return around;
}

void SeeThrough::UpdateUnits(PlayerUnit const* followed, glm::vec3 eye, float seconds)
{
    for (auto const* unit : battle.units->AllUnits())
    {
        auto& opacity = opacities.try_emplace(unit, 1.0f).first->second;
        float const wanted = !unit->IsDead() && IsInTheWay(*unit, followed, eye) ? Clearest : 1;
        if (opacity == wanted || !unit->Object())
            continue;
        float const before = Shown(opacity);
        opacity = wanted < opacity ? Faded(opacity, wanted, seconds) : std::min(opacity + ReturnSpeed * seconds, wanted);
        if (float const shown = Shown(opacity); shown != before)
            for (auto* model : unit->Object()->GetAllInChildren<ModelInstance>(true))
                model->opacity = shown;
    }
}

/// As long as they live, and not through what is half clear, nor behind a pole, which hides too little.
void SeeThrough::UpdateSilhouettes(Camera const& camera, StageWalls const& walls) const
{
    constexpr Color Friend{0, 0, 1, 1}, Foe{1, 0, 0, 1};
    constexpr float Arm = 3;         // from the middle of a machine
    auto const eye = camera.Object().transform.Position();
    auto const covers = [&](size_t prop) { return !camera.seenThrough.contains(prop); };
    auto const update = [&](IDamageApplicable const& fighter, Color const& color) {
        auto* model = fighter.Object() ? fighter.Object()->GetInChildren<ModelInstance>(true) : nullptr;
        auto const chest = fighter.Position() + glm::vec3(0, ChestHeight, 0);
        auto const isCovered = [&](float aside) { return std::ranges::any_of(walls.Between(eye, chest + camera.Object().transform.Right() * aside), covers); };
        bool const isHidden = !fighter.IsDead() && isCovered(0) && isCovered(-Arm) && isCovered(Arm);
        if (!model || isHidden == (model->properties.Find("silhouette") != nullptr))
            return;
        for (auto* part : fighter.Object()->GetAllInChildren<ModelInstance>(true))
            isHidden ? part->properties.Set("silhouette", color) : part->properties.Clear("silhouette");
    };
    for (auto const* unit : battle.units->AllUnits())
        update(*unit, Friend);
    for (auto const* enemy : battle.enemies->Enemies())
        update(*enemy, Foe);
}

void SeeThrough::UpdateProps(Camera& camera, std::vector<size_t> const& hiding, float seconds)
{
    auto& props = camera.seenThrough;
    for (size_t const prop : hiding)
        props.try_emplace(prop, 1.0f);
    for (auto& [prop, opacity] : props)
        opacity = Faded(opacity, std::ranges::find(hiding, prop) == hiding.end() ? 1 : ClearestProp, seconds);
    std::erase_if(props, [](auto const& each) { return each.second >= 1; });
}

}
