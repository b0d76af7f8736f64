// Turns half clear what hides whom the player wants to see: one's own machines, and what stands around the field. Whoever is hidden there shows as a silhouette.
#pragma once

#include "battle/Fighters.h"

namespace platform {
class Camera;
}

namespace ziz::Battle {

class BattleContext;
class PlayerUnit;
class StageWalls;

class SeeThrough
{
public:
    explicit SeeThrough(BattleContext const& battle) : battle(battle) {}

    /// Once a frame, when everyone and the camera have moved, which follows a unit, if there is one, and the point `looked`.
    void Update(Camera& camera, StageWalls const& walls, glm::vec3 looked, PlayerUnit const* followed, float seconds);

private:
    /// What would hide the point, or fill much of the picture beside it.
    static std::vector<size_t> FindHiding(Camera const& camera, StageWalls const& walls, glm::vec3 looked);
    static std::vector<size_t> FindAroundEye(Camera const& camera, StageWalls const& walls);
    void UpdateUnits(PlayerUnit const* followed, glm::vec3 eye, float seconds);
    void UpdateSilhouettes(Camera const& camera, StageWalls const& walls) const;
    static void UpdateProps(Camera& camera, std::vector<size_t> const& hiding, float seconds);
    bool IsInTheWay(PlayerUnit const& unit, PlayerUnit const* followed, glm::vec3 eye) const;

    BattleContext const& battle;
    std::map<PlayerUnit const*, float> clearFor;     ///< so many seconds more
};

}
