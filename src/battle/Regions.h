// Areas of the field as the tables of skills and weapons tell them, and who stands in them.
#pragma once

#include "master/skill/SkillEnums.h"
#include "platform/world/Region.h"

namespace ziz::Battle {

class BattleContext;
class Enemy;
class IDamageApplicable;

/// `range` is a radius or a length, `width` the angle of a fan in degrees or the width of a rectangle. The angles of a fan
/// may be given from one side to the other instead. It stands on the ground and points ahead.
Region RegionOf(AttackRegionType type, float range, float width, glm::vec2 angles = glm::vec2(0));

/// The place of a region at a point of the ground, turned to where `forward` points.
glm::mat4 PlaceTowards(glm::vec3 point, glm::vec3 forward);

/// Whether an upright body reaches into it.
bool StandsIn(PlacedRegion const& region, glm::vec3 feet, float radius, float height);

/// Who can be hit in it now, the nearest to its place first.
std::vector<Enemy*> EnemiesIn(BattleContext const& battle, Region const& region, glm::mat4 const& place);

/// On the whole field; null if nobody can be hit.
Enemy* NearestEnemy(BattleContext const& battle, glm::vec3 from);

/// From a point on the ground to the near side of a body.
float DistanceTo(glm::vec3 from, IDamageApplicable const& body);

/// From a point to the nearest one of a straight way; heights don't count.
float DistanceToWay(glm::vec3 point, glm::vec3 from, glm::vec3 to);

/// Below or above it, on the ground.
inline glm::vec3 GroundPoint(glm::vec3 point) { return {point.x, 0, point.z}; }

/// Nothing but the length along the ground counts; a way without length stays one.
glm::vec3 GroundWay(glm::vec3 way);

}
