// How often the squad may jump out of danger. Skills grant it; each jump takes the oldest grant.
#pragma once

#include "battle/BattleContext.h"

namespace ziz::Battle {

class ZurUnit;

class AvoidanceStocks
{
public:
    explicit AvoidanceStocks(BattleContext& battle) : battle(battle) {}

    bool IsEmpty() const { return stocks.empty(); }
    /// How far the next jump may go.
    float Radius() const { return stocks.empty() ? 0 : stocks[0].radius; }

    /// Takes the place of what the same state has granted before, to whomever.
    void Grant(int unit, int abnormalId, float duration, float radius, int count);
    void Withdraw(int unit, int abnormalId);
    /// One of this state, or the oldest with 0. The state ends with its last one.
    void Spend(int abnormalId);

    /// What a fallen unit was granted stays for as long as its state would have lasted.
    void KeepOf(ZurUnit const& fallen);
    bool KeepsOfFallen() const { return !waning.empty(); }
    void AddTimeToFallen(float seconds);

    /// For each jump that is left, the next one first.
    std::vector<bool> RunningOut() const;

    /// Once a frame; the time of the fallen stands still while a skill holds the battle.
    void Update(float seconds, bool isHeld);

private:
    struct Stock
    {
        int unit = 0;
        int abnormalId = 0;
        float duration = 0;
        float radius = 0;

        bool IsOf(int otherUnit, int otherId) const { return unit == otherUnit && abnormalId == otherId; }
    };

    bool Has(int unit, int abnormalId) const;
    void EndState(Stock const& last);
    bool IsRunningOut(Stock const& stock) const;

    BattleContext& battle;
    std::vector<Stock> stocks;       ///< one for each jump, the oldest first
    std::vector<Stock> waning;       ///< of the fallen, with the time that is left
};

}
