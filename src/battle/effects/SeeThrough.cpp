#include "battle/effects/SeeThrough.h"

#include "battle/BattleContext.h"
#include "battle/effects/StageWalls.h"
#include "platform/world/Camera.h"
#include "platform/world/ModelInstance.h"

namespace ziz::Battle {

namespace {

constexpr float ChestHeight = 9;
constexpr float LeastTime = 0.5f;        // that a comrade stays half clear: he doesn't flicker while everyone moves
constexpr float LeastPropTime = 3;       // the same for what stands on the stage: as long as a skill is shown

/// Whether it stands between the eye and a point.
bool Hides(PlayerUnit const& unit, glm::vec3 eye, glm::vec3 point)
{
    float const radius = unit.IsGate() ? 18 : unit.Radius(), height = unit.IsGate() ? 32 : 18;
    float const room = unit.IsGate() ? -8 : 3;       // its near side hides whoever is in a gate, too
    glm::vec2 const from(eye.x, eye.z), way = glm::vec2(point.x, point.z) - from, to = glm::vec2(unit.Position().x, unit.Position().z) - from;
    float const length = std::max(glm::length(way), 1.0f), ahead = glm::dot(to, way) / length, share = ahead / length;
    return ahead > 0 && ahead < length - room && glm::distance(to, way * share) < radius && glm::mix(eye.y, point.y, share) < height;
}

}

/// A gate hides anyone; a comrade the led unit, the followed one and whom that one fights, or any enemy as long as it fights nobody.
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
    UpdateSilhouettes(camera, walls);
}

std::vector<size_t> SeeThrough::FindHiding(Camera const& camera, StageWalls const& walls, glm::vec3 looked)
{
    auto const& transform = camera.Object().transform;
    auto const eye = transform.Position(), aside = transform.Right() * glm::distance(eye, looked);
    auto hiding = FindAroundEye(camera, walls);
    for (float const share : {-0.4f, -0.2f, 0.0f, 0.2f, 0.4f})
        std::ranges::copy(walls.Between(eye, looked + aside * share), std::back_inserter(hiding));
    return hiding;
}

/// Where the picture begins, with some room: the camera may have come into something backwards, or stand in its rim.
std::vector<size_t> SeeThrough::FindAroundEye(Camera const& camera, StageWalls const& walls)
{
    constexpr float room = 4, ahead = 30;    // nearer, it fills the picture's corner
    auto const& transform = camera.Object().transform;
    auto const eye = transform.Position();
    std::vector<size_t> around;
    for (auto const& corner : {glm::vec2(0), camera.Size(), glm::vec2(camera.Size().x, 0), glm::vec2(0, camera.Size().y)})
    {
        auto const way = camera.ThroughPixel(corner).way;
        float const begin = camera.near / glm::dot(way, transform.Forward());
        std::ranges::copy(walls.Between(eye - way * room, eye + way * (begin + ahead)), std::back_inserter(around));
    }
    return around;
}

void SeeThrough::UpdateUnits(PlayerUnit const* followed, glm::vec3 eye, float seconds)
{
    constexpr float Opacity = 0.35f;
    for (auto const* unit : battle.units->AllUnits())
    {
        if (!unit->Object())
            continue;
        float& left = clearFor[unit];
        bool const wasClear = left > 0;
        left = !unit->IsDead() && IsInTheWay(*unit, followed, eye) ? LeastTime : std::max(left - seconds, 0.0f);
        if (bool const isClear = left > 0; isClear != wasClear)
            for (auto* model : unit->Object()->GetAllInChildren<ModelInstance>(true))
                model->opacity = isClear ? Opacity : 1;
    }
}

/// As long as they live, and not through what is half clear, nor behind a pole, which hides too little.
void SeeThrough::UpdateSilhouettes(Camera const& camera, StageWalls const& walls) const
{
    constexpr Color Friend{0, 0, 1, 1}, Foe{1, 0, 0, 1};
    constexpr float Arm = 3;         // from the middle of a machine
    auto const eye = camera.Object().transform.Position(), aside = camera.Object().transform.Right() * Arm;
    auto const covers = [&](size_t prop) { return !camera.seenThrough.contains(prop); };
    auto const isCovered = [&](glm::vec3 point) { return std::ranges::any_of(walls.Between(eye, point), covers); };
    auto const update = [&](IDamageApplicable const& fighter, Color const& color) {
        auto* model = fighter.Object() ? fighter.Object()->GetInChildren<ModelInstance>(true) : nullptr;
        auto const chest = fighter.Position() + glm::vec3(0, ChestHeight, 0);
        bool const isHidden = !fighter.IsDead() && isCovered(chest) && isCovered(chest - aside) && isCovered(chest + aside);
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

/// Never in between: what covers most of what is behind it would glow.
void SeeThrough::UpdateProps(Camera& camera, std::vector<size_t> const& hiding, float seconds)
{
    constexpr float Clearest = 0.2f, LeastClear = 0.35f;
    auto& props = camera.seenThrough;
    for (auto& [prop, opacity] : props)
        opacity += (LeastClear - Clearest) / LeastPropTime * seconds;
    for (size_t const prop : hiding)
        props[prop] = Clearest;
    std::erase_if(props, [](auto const& each) { return each.second > LeastClear; });
}

}
