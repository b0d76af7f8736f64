// All that units have fired and that still flies.
#pragma once

#include "battle/enemies/EnemySide.h"
#include "framework/sound/SoundManagement.h"
#include "platform/graphics/Color.h"

namespace ziz::Battle {

class BattleContext;

struct Shot;
/// One frame of it.
using Flight = std::function<void(Shot&, float seconds)>;
/// Straight on, and not into the ground.
void FlyOn(Shot& shot, float seconds);

/// Something that flies. Heights are only for the eye: it meets whoever stands below its way.
struct Shot
{
    int owner = 0;                   ///< the unit's number
    glm::vec3 position{0};
    std::optional<glm::vec3> origin; ///< who shot it: it also meets whoever stands before the muzzle's end
    glm::vec3 way{0, 0, 1};          ///< 1 long
    float speed = 0;
    float life = 1;                  ///< seconds that are left
    float radius = 1;
    bool passesObstacles = false;    ///< of the field
    int contacts = 1;                ///< so many obstacles end it; `meet` may count enemies, too
    float meetsAfter = 0;            ///< seconds in which it flies over everyone

    std::string_view effect;         ///< of content/world/effects; plays until the shot is over
    Color tint = White;
    float scale = 1;
    int sound = 0;                   ///< of its flight, until it is over

    Flight fly = FlyOn;
    /// Someone is in its way, once for each of them. True: it flies on.
    std::function<bool(Shot&, Enemy&)> meet;
    /// Its time is over, or it has ended itself.
    std::function<void(Shot&)> end;

    bool isOver = false, isInObstacle = false;
    Targets met;
    Ref<SceneObject> object;
    Ref<Modules::SoundElement> heard;
};

glm::vec3 MiddleOf(Enemy const& enemy);
/// The way from there to the middle of its body, 1 long.
glm::vec3 WayTo(glm::vec3 from, Enemy const& enemy);

/// Turns to its target while that lives, or to a place, no faster than it can. It ends there, or where it comes down.
struct Homing
{
    Target target;
    std::optional<glm::vec3> place;
    float turning = 180;             ///< degrees in a second
    float after = 0;                 ///< seconds that it flies straight on first
    float angle = 180;               ///< it doesn't turn to a target that is farther aside
    float arrives = 0;               ///< so near to its place it is there
};
Flight Steer(Homing homing);

struct Swerve
{
    float speed;                     ///< to the side, at first
    float growth;                    ///< of that in a second, and how it is lost later
    bool isRight;
};
/// Backs off to one side for a moment, and sweeps in from there.
Flight BackOffFirst(Swerve swerve, Flight flight);

class Shots
{
public:
    explicit Shots(BattleContext& battle) : battle(battle) {}
    ~Shots();

    /// It stays where it is in memory until it is over.
    Shot& Fire(Shot shot);
    void Update(float seconds);
    /// What flies now flies on, and hurts nobody any more.
    void Disarm();

    /// While a pilot's skill holds the field, only his own shots fly. 0 lets all fly.
    int onlyOwner = 0;

private:
    void Step(Shot& shot, float seconds);
    void Meet(Shot& shot, glm::vec3 from);

    BattleContext& battle;
    std::vector<std::unique_ptr<Shot>> flying;
};

}
