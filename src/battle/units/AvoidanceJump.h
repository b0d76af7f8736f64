// The jump of the whole squad out of a danger: the player drags to where it shall land, and everyone flies there.
#pragma once

#include "battle/units/UnitRoster.h"

namespace ziz::Battle {

class BattleContext;
class Squad;
class ZurUnit;

class AvoidanceJump
{
public:
    explicit AvoidanceJump(Squad& squad) : squad(squad) {}

    /// Shows how far it may go. The battle stands still meanwhile.
    void Open(float radius, UnitRoster::AvoidanceChosen chosen);
    void Close();
    /// One frame of the choice.
    void UpdateChoice();

    void Start(glm::vec3 place);
    bool IsRunning() const { return !flights.empty(); }
    /// One frame of a unit's flight. False if it doesn't take part.
    bool Carry(ZurUnit& unit, float seconds);
    /// Ends it when everyone has landed.
    void Update();

private:
    struct Choice
    {
        UnitRoster::AvoidanceChosen chosen;
        glm::vec3 centre;
        float radius;
        std::optional<glm::vec3> place;          ///< none until the player has dragged
    };
    struct Flight
    {
        ZurUnit* unit;
        glm::vec3 start, end;                    ///< in the air, above where it stood and where it will
        enum { Up, Across, Down, Landed } leg = Up;
    };

    /// Where the squad lands if the player shows this place; none where something stands. What lies beyond the field means its edge, however far that is.
    std::optional<glm::vec3> LandingPlace(glm::vec3 wanted) const;
    void ShowPlace(glm::vec3 place);

    Squad& squad;
    std::optional<Choice> choice;
    Ref<SceneObject> area, mark;
    std::vector<Flight> flights;
};

}
