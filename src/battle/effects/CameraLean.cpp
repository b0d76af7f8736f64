#include "battle/effects/CameraLean.h"

#include "battle/BattleContext.h"
#include "battle/Regions.h"
#include "battle/effects/TargetPlaces.h"

namespace ziz::Battle {

namespace {

// So much of the field is in the open between gauges, panels and edges: ahead of what it looks at, and below it
constexpr float SeenAhead = 75, SeenBelow = 34;
constexpr float FarthestTurn = 36;       // what it follows stays in the open, too
constexpr float Threatening = 200;       // so near, an enemy may shoot at a unit that doesn't reach him
constexpr float GlanceShare = 0.75f, FarthestGlance = 105;     // of the way to him; farther, the squad would sink to the panels

struct Leaning
{
    float seenAside;     ///< in a square picture
    float farthest, speed;
};
constexpr Leaning InFight{42, FarthestTurn, 2};      // there after some two seconds
constexpr Leaning ForSkill{32, 90, 4};               // before it strikes

/// How far to look aside to show all from the least to the most, if so much is seen on these sides of what it looks at.
float LeanFor(float least, float most, float seenToLeast, float seenToMost)
{
    float const low = most - seenToMost, high = least + seenToLeast;
    return low > high ? (low + high) / 2 : std::clamp(0.0f, low, high);
}

/// Whom a unit fights. While it fights nobody, not quite as far as who comes near: he may stand close to the edge, rather than panels hide the squad.
std::vector<glm::vec3> ShownWith(BattleContext const& battle, PlayerUnit const& unit)
{
    auto places = TargetPlaces(battle, unit);
    if (places.empty())
        if (auto const* enemy = NearestEnemy(battle, unit.Position()))
        {
            auto const way = enemy->Position() - unit.Position();
            float const length = glm::length(way);
            if (length < Threatening)
                places.push_back(unit.Position() + way * std::min(GlanceShare, FarthestGlance / length));
        }
    return places;
}

}

/// So gently that it doesn't swing to and fro, as those whom the unit fights change often; and hardly below a finger that aims, for which time is slow.
void CameraLean::Update(PlayerUnit const* followed, bool isForSkill, float distance, float aspect, float seconds)
{
    glm::vec3 least(0), most(0);
    if (followed)
        for (auto const& place : ShownWith(battle, *followed))
        {
            auto const way = (place - followed->Position()) / distance;
            least = glm::min(least, way);
            most = glm::max(most, way);
        }
    auto const& way = isForSkill ? ForSkill : InFight;
    float const aside = way.seenAside * aspect, share = 1 - std::exp(-way.speed * seconds);
    glm::vec3 const wanted(LeanFor(least.x, most.x, aside, aside), 0, LeanFor(least.z, most.z, SeenBelow, SeenAhead));
    leaning = glm::mix(leaning, glm::clamp(wanted, -way.farthest, way.farthest), share);
    lean = glm::mix(lean, leaning, share);
}

glm::vec3 CameraLean::Turned() const { return glm::clamp(lean, -FarthestTurn, FarthestTurn); }

}
