// Where a unit goes that nobody sends: to its target, out of danger, away from the edge.
#include "battle/Regions.h"
#include "battle/enemies/kinds/EnemyKinds.h"
#include "battle/units/Squad.h"

#include <bitset>

namespace ziz::Battle {

namespace {

constexpr float CrowdRadius = 90;        // within which a unit looks for a gap between enemies, and how far it breaks through them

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

/// Whoever stands at the edge for a while goes back to the middle, or breaks out if he is surrounded.
bool Mover::LeaveEdge()
{
    auto const& tuning = unit.battle.tuning;
    if (glm::length(walker.position) < tuning.fieldRadius - tuning.autoMoveAIEdgeDistanceGatheringCenter)
    {
        nearEdgeFor = 0;
        return false;
    }
    if ((nearEdgeFor += unit.battle.time.Delta()) < tuning.autoMoveAIGatheringCenterStartTime)
        return false;
    nearEdgeFor = 0;
    GoTo(EscapePoint().value_or(glm::vec3(0)));
    return true;
}

/// At the nearest enemy, while its skill or one of its extended weapons works.
bool Mover::Rush()
{
    constexpr float Interval = 1.2f, BladesRoom = 80;
    if (!unit.IsEnableExpandWeapon() && !unit.IsEnableZurSkill())
        return isRushing = false;
    sinceChoice += unit.battle.time.Delta();
    if (std::exchange(isRushing, true) && sinceChoice < Interval)
        return true;
    sinceChoice = 0;
    if (auto const* enemy = unit.attacker.MainTarget())
        GoTo(walker.position + GroundWay(enemy->Position() - walker.position) * (unit.squad.KeepDistance() + (unit.IsMelee() ? BladesRoom : 0)));
    return true;
}

/// Aside, when an enemy is about to hit the place where it stands.
bool Mover::Dodge()
{
    auto* enemy = unit.dodged.Get();
    if (!enemy || enemy->IsDead())
        return isDodging = false;
    if (!std::exchange(isDodging, true))
    {
        glm::vec3 const ahead = enemy->Forward(), right(ahead.z, 0, -ahead.x);
        float const side = glm::dot(right, walker.position - enemy->Position()) < 0 ? -1.0f : 1.0f;
        GoTo(walker.position + right * (side * 2 * std::max(unit.squad.KeepDistance(), 20.0f)));
        dodgesFor = 0;
        if (unit.look.effects)
            unit.battle.effects.Play("Dodge", walker.position, {.way = right * side});
    }
    if ((dodgesFor += unit.battle.time.Delta()) < unit.battle.tuning.avoidKeepTime && IsMoving())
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

/// By twice of what is missing to the distance that the squad keeps, or to the middle if that led out of the field.
void Mover::BackOff(Enemy const& enemy)
{
    float const missing = unit.squad.KeepDistance() - glm::distance(walker.position, enemy.Position());
    auto const escape = EscapePoint();
    auto const way = GroundWay(escape ? *escape - walker.position : walker.position - enemy.Position());
    glm::vec3 const place = walker.position + way * (2 * std::max(missing, 0.0f));
    bool const isOutside = glm::length(place) > unit.battle.tuning.fieldRadius;
    GoTo(isOutside ? glm::vec3(0) : place);
    sinceChoice = -1;
}

/// At its target, unless somebody is too near or it has to reload.
void Mover::ChoosePlace(Enemy const& target)
{
    if (unit.IsCooling())
        return BackOff(target);

    auto const& tuning = unit.battle.tuning;
    float const keep = unit.squad.KeepDistance();
    auto const* nearest = unit.attacker.FindTarget();
    if (nearest && glm::distance(walker.position, nearest->Position()) < keep)
    {
        int const most = unit.IsMelee() ? tuning.meleeDestinationSkipCount : tuning.rangedDestinationSkipCount;
        if (EnemyKind::Of(nearest->Stats()).isLaser && ++patience < most)
            return;
        patience = 0;
        return BackOff(*nearest);
    }

    constexpr float Dash = 80, LeastDash = 10;
    glm::vec3 const way = target.Position() - walker.position;
    bool const isDash = unit.squad.HasBlades() && glm::length(way) >= keep + LeastDash;
    GoTo(walker.position + GroundWay(way) * (isDash ? Dash : keep));
}

}
