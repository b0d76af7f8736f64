// How a unit moves: where the player sends it, by itself, in formation behind the leader, or through the air after a heavy blow.
#pragma once

#include "battle/units/Walker.h"
#include "framework/sound/SoundManagement.h"

namespace ziz::Battle {

class Enemy;
class ZurUnit;

class Mover
{
public:
    Mover(ZurUnit& unit, glm::vec3 position, glm::vec3 forward);

    Walker walker;

    /// One frame of the fight.
    void Update();
    /// Lands where it is.
    void Stop();
    /// Stays where it is, be it in the air.
    void Halt();
    /// It is led by another hand, or no longer.
    void Reset();
    /// To everyone, or as its weight tells.
    void GiveWay(bool isToAll);
    void ReturnToFormation();

    /// Or as near to it as one can walk. What is where it stands anyway is no way to go.
    void GoTo(glm::vec3 place);
    /// The player has touched this place. A mark shows it, unless the unit is on its way there already.
    void GoToTouched(glm::vec3 place);
    std::optional<glm::vec3> const& Destination() const { return walker.destination; }
    bool IsMoving() const { return walker.destination.has_value(); }

    /// The flight to the place where the battle starts. False once it has landed there.
    bool Fly(glm::vec3 place);

    /// Thrown on its back. Not until it has risen again does it act.
    void BlowAway(glm::vec3 way);
    void EndFlight();
    void EndKnockDown();
    /// At once, because someone else takes the lead.
    void StandUp();

private:
    void TakeOrders();
    void Follow();
    std::optional<glm::vec3> ReadInput();
    void Walk();
    /// False if there is nobody to look at.
    bool LookAtTarget();
    void TakeOff(glm::vec3 way);
    void EndMove();
    void Land();
    void Brake();
    void StepBlow(float seconds);

    // By itself
    void MoveAlone();
    bool LeaveEdge();
    void DashAt(Enemy const& enemy, float stretch);
    bool Rush();
    bool Dodge();
    std::optional<glm::vec3> EscapePoint() const;
    void BackOff(Enemy const& enemy);
    void ChoosePlace(Enemy const& target);

    struct Blow
    {
        glm::vec3 way;
        float elapsed = 0;
    };

    ZurUnit& unit;
    std::optional<Blow> blow;
    bool wasMoving = false;
    bool isByHand = false;           ///< the player's order holds until the unit has arrived
    bool hadStick = false;
    bool isLanding = false;
    Ref<Modules::SoundElement> jets;

    float sinceChoice = 0;
    float nearEdgeFor = 0;
    float dodgesFor = 0;
    bool isDodging = false, isRushing = false;
    float checksFormationIn = 0;
    int patience = 0;                ///< for lasers that are near

    // Held in place although it has somewhere to go
    float stuckFor = 0;
    glm::vec3 stuckAt{0};
};

}
