// One way in which an enemy attacks, as a row of its action set tells.
#pragma once

#include "battle/BattleContext.h"
#include "platform/world/Region.h"

namespace ziz::Battle {

/// A space around an enemy. It notices units as they come in, once for each time.
class EnemyZone
{
public:
    Region region;

    void Switch(bool isOn);
    bool IsOn() const { return isOn; }

    std::vector<PlayerUnit*> TakeNewcomers(UnitRoster const& units, glm::mat4 const& place);

private:
    bool isOn = false;
    std::vector<PlayerUnit*> inside;
};

/// An area as the row of an attack tells it: its middle is so high and so far ahead. What is wide and tall depends on its shape.
struct EnemyActArea
{
    float height = 0, ahead = 0;
    float radius = 0, width = 0, tall = 0;
};

/// What the values of a row mean: to aliens two areas, and to machines with guns how many bullets a second, how fast and for how long.
inline EnemyActArea BlowOf(Master::EnemyActionSetRecord const& row) { return {row.value2_1, row.value2_2, row.value2_3, row.value2_4, row.value2_5}; }
inline EnemyActArea WarningOf(Master::EnemyActionSetRecord const& row) { return {row.value3_1, row.value3_2, row.value3_3, row.value3_4, row.value3_5}; }
inline float RangeOf(Master::EnemyActionSetRecord const& row) { return row.value1_1; }
inline float FireRateOf(Master::EnemyActionSetRecord const& row) { return row.value1_2; }
inline float BulletSpeedOf(Master::EnemyActionSetRecord const& row) { return row.value1_3; }
inline float BulletTimeOf(Master::EnemyActionSetRecord const& row) { return row.value1_4; }

/// In which case an enemy attacks so. Only the first is chosen by itself.
enum class ActTrigger { Attack, Damage, Range };

class EnemyAct
{
public:
    /// One frame of the attack. True when it is over.
    using Step = std::function<bool()>;

    EnemyAct(Master::EnemyActionSetRecord const& row, Step step);

    Master::EnemyActionSetRecord const& row;
    ActTrigger trigger = ActTrigger::Attack;
    int attackKind;              ///< tells how much its hits do
    float attackRange;           ///< distance to the target at which it begins
    float attackableRange;       ///< beyond this one it is called off
    bool isKnockDown = false;
    HitStopParameter hitStop;    ///< when it hits the unit that the player leads

    EnemyZone blow;              ///< who comes in is hit
    EnemyZone warning;           ///< who comes in sees it coming

    Event<> onBegin, onEnd;

    /// For the steps: at 0 it begins, and at Cut it was cut short.
    int index = 0;
    static constexpr int Cut = std::numeric_limits<int>::max();

    /// The pause before it begins is drawn from these seconds; below 0, only the other one counts.
    void SetInterval(float min, float max);
    float DrawInterval(Dice& dice) const { return dice.Between(minInterval, maxInterval); }

    /// For another life: it waits for its first time.
    void Arm();
    /// True once, when its cool time has run out.
    bool Cool(float seconds);
    bool IsAvailable() const { return isAvailable; }
    bool Use() { return std::exchange(isAvailable, false); }

    void Begin();
    bool Update();
    /// Nobody goes on with it.
    void End();

private:
    Step step;
    float minInterval = 0, maxInterval = 0;
    float coolTime = 0;
    bool isCooling = false;
    bool isAvailable = false;
    bool isExecuting = false;
};

}
