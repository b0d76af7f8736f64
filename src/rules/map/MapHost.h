// What the course of a quest's map asks of the screen that shows it. As it is, there is no screen, and whoever plays is a computer:
// that is how tools and tests play.
#pragma once

#include "master/map/SimulationMap.h"
#include "platform/Task.h"

namespace ziz::Simulation {

/// A squad, or a group of enemies, by its number.
struct Piece
{
    bool isEnemy = false;
    int number = 0;

    bool operator==(Piece const&) const = default;
};

/// Two who meet stand beside each other on their square.
ENUM(Standing, Middle, Left, Right)

/// Who is on the same square.
struct Encounter
{
    int squad = 0;
    int enemy = 0;
    /// They were already there when the map was opened.
    bool isOld = false;
};

/// What the player wants the chosen squad to do.
struct MapOrder
{
    enum Kind { Touch, EndTurn, Reconsider } kind = Reconsider;
    int square = 0;  ///< the one that he touched
};

enum class SwapAnswer { Nothing, Swap, Choose };

class MapHost
{
public:
    virtual ~MapHost() = default;

    /// The squads move by themselves. Whoever changes this while an order is awaited answers `Reconsider`.
    virtual bool IsAutomatic() const { return true; }
    virtual Task<MapOrder> NextOrder() { co_return MapOrder{MapOrder::EndTurn}; }
    /// The chosen squad was sent where the other one stands.
    virtual Task<SwapAnswer> AskSwap(int /*other*/) { co_return SwapAnswer::Swap; }

    /// Whose turn it is, who is chosen, who may act or how the squads are has changed.
    virtual void Refresh() {}
    virtual Task<> Move(Piece, int /*square*/, Standing, float /*seconds*/) { co_return; }
    virtual Task<> Swap(Piece, Piece, float /*seconds*/) { co_return; }
    /// A piece that has lost leaves the map.
    virtual Task<> Fall(Piece) { co_return; }
    /// The chosen squad took what restores it.
    virtual Task<> Heal(int /*squad*/, int /*percent*/) { co_return; }
    virtual Task<> Pause(float /*seconds*/) { co_return; }
    /// All that are due, one after another.
    virtual Task<> PlayStories(SimulationAdvCondition, int /*param1*/) { co_return; }
    /// After a victory, before anything else happens.
    virtual Task<> ShowLevelUp() { co_return; }

    /// True once the server has begun their battle; false if the squad retreats.
    virtual Task<bool> Meet(Encounter) { co_return true; }
};

}
