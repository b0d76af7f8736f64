// Where a unit goes that nobody sends: to its target, out of danger, away from the edge.
#include "battle/Regions.h"
#include "battle/enemies/kinds/EnemyKinds.h"
#include "battle/units/Squad.h"

#include <bitset>

namespace ziz::Battle {

namespace {

constexpr float CrowdRadius = 90;        // within which a unit looks for a gap between enemies, and how far it breaks through them
constexpr float Dash = 80, LeastDash = 10;       // of a squad with blades, beyond the distance that it keeps

}

void Mover::MoveAlone()
{
    if (LeaveEdge() || Rush())
        return;
    float const interval = unit.battle.tuning.setDestinationInterval;
    auto const* target = unit.attacker.MainTarget();
    if (!target)
    {
        sinceChoice = interval;
        return;
    }
    if (Dodge() || (sinceChoice += unit.battle.time.Delta()) < interval)
        return;
    sinceChoice = 0;
    ChoosePlace(*target);
}

/// Whoever has been at the edge for a while goes back to the middle, or breaks out if he is surrounded.
bool Mover::LeaveEdge()
{
    auto const& tuning = unit.battle.tuning;
    if (glm::length(walker.position) < tuning.fieldRadius - tuning.autoMoveAIEdgeDistanceGatheringCenter)
        return false;
    if ((nearEdgeFor += unit.battle.time.Delta()) < tuning.autoMoveAIGatheringCenterStartTime)
        return false;
    nearEdgeFor = 0;
    GoTo(EscapePoint().value_or(glm::vec3(0)));
    return true;
}

/// Always equally far, past him if he is nearer.
void Mover::DashAt(Enemy const& enemy, float stretch) { GoTo(walker.position + GroundWay(enemy.Position() - walker.position) * stretch); }

/// At the nearest enemy, while its skill or one of its extended weapons works.
bool Mover::Rush()
{
    constexpr float Interval = 1.2f;
    if (!unit.IsEnableExpandWeapon() && !unit.IsEnableZurSkill())
        return isRushing = false;
    sinceChoice += unit.battle.time.Delta();
    if (isRushing && sinceChoice < Interval)
        return true;
    auto const* enemy = NearestEnemy(unit.battle, walker.position);
    isRushing = enemy != nullptr;
    if (!enemy)
        return true;
    sinceChoice = 0;
    DashAt(*enemy, unit.squad.KeepDistance() + (unit.squad.HasBlades() ? Dash : 0));
    return true;
}

/// To the right of an enemy who is about to hit the place where it stands, as he sees it.
bool Mover::Dodge()
{
    auto* enemy = unit.dodged.Get();
    if (!enemy || enemy->IsDead())
        return isDodging = false;
    if (!std::exchange(isDodging, true))
    {
        glm::vec3 const ahead = enemy->Forward();
        GoTo(walker.position + GroundWay({ahead.z, 0, -ahead.x}) * (2 * unit.squad.KeepDistance()));
        dodgesFor = 0;
    }
    if ((dodgesFor += unit.battle.time.Delta()) < unit.battle.tuning.avoidKeepTime)
        return true;
    unit.dodged = nullptr;
    return isDodging = false;
}

/// Ahead, as seen from the middle of the field. None while there is a gap between the enemies around.
std::optional<glm::vec3> Mover::EscapePoint() const
{
    constexpr int Sectors = 8;
    std::bitset<Sectors> taken;
    float const heading = std::atan2(walker.forward.x, walker.forward.z);
    for (auto const* enemy : unit.battle.enemies->Enemies())
    {
        glm::vec3 const way = enemy->Position() - walker.position;
        if (std::hypot(way.x, way.z) > CrowdRadius)
            continue;
        float const turn = (std::atan2(way.x, way.z) - heading) / (2 * glm::pi<float>());
        taken.set(size_t(std::lround((turn + 1) * Sectors)) % Sectors);
    }
    return taken.all() ? std::optional(walker.forward * CrowdRadius) : std::nullopt;
}

/// By twice of what is missing to the distance that the squad keeps. One with blades gives way farther, and comes back.
void Mover::BackOff(Enemy const& enemy)
{
    constexpr float BladesRoom = 50;
    float const missing = unit.squad.KeepDistance() - glm::distance(walker.position, enemy.Position()) + (unit.squad.HasBlades() ? BladesRoom : 0);
    auto const escape = EscapePoint();
    auto const way = GroundWay(escape ? *escape - walker.position : walker.position - enemy.Position());
    GoTo(walker.position + way * (2 * missing));
    sinceChoice = -1;
}

/// At its target, unless somebody is too near or it has to reload.
void Mover::ChoosePlace(Enemy const& target)
{
    auto const& tuning = unit.battle.tuning;
    float const keep = unit.squad.KeepDistance();
    glm::vec3 const way = target.Position() - walker.position;
    auto const* nearest = NearestEnemy(unit.battle, walker.position);
    if (!unit.IsCooling() && nearest && glm::distance(walker.position, nearest->Position()) < keep)
    {
        int const most = unit.IsMelee() ? tuning.meleeDestinationSkipCount : tuning.rangedDestinationSkipCount;
        if (EnemyKind::Of(nearest->Stats()).isLaser && ++patience < most)
            return;
        patience = 0;
        return BackOff(*nearest);
    }

    if (unit.IsCooling() || glm::length(way) < keep)
        return BackOff(target);
    bool const isDash = unit.squad.HasBlades() && glm::length(way) >= keep + LeastDash;
    DashAt(target, isDash ? Dash : keep);
}

}
