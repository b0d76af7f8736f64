// The short freezes that give heavy blows their weight.
#pragma once

#include "battle/effects/BattleCamera.h"

namespace ziz::Battle {

class BattleContext;
class Enemy;
class PlayerUnit;

/// What stands still when a blow lands, and for how long.
struct HitStopParameter
{
    bool isStopSelf = false;
    bool isStopAll = false;       ///< everyone on the striker's side
    bool isStopOpponent = false;
    bool isStopGameProgress = false;  ///< everyone, the bullets and the clock
    bool isStopMove = false;      ///< not only their motions
    float hitStopDuration = 0;
    CameraShake shakeParam;
    bool isUseMoveSkill = false;  ///< a ZUR's skill goes on a frame later than its unit

    FIELDS(HitStopParameter, isStopSelf, isStopAll, isStopOpponent, isStopGameProgress, isStopMove, hitStopDuration, shakeParam, isUseMoveSkill)
};

/// Runs all hit stops of a battle, so that each one ends whatever becomes of the striker.
class HitStops
{
public:
    explicit HitStops(BattleContext& battle) : battle(battle) {}

    /// A striker whose last blow still holds gets no other. The parameter must stay.
    void Start(HitStopParameter const& parameter, PlayerUnit& striker, Enemy* struck);
    void Start(HitStopParameter const& parameter, Enemy& striker, PlayerUnit* struck);

    void Update(float seconds);
    /// Everyone goes on at once.
    void EndAll();
    bool IsRunning(IDamageApplicable const& striker) const;
    /// Bullets stand still.
    bool IsGameStopped() const;

private:
    struct HitStop
    {
        HitStopParameter const* parameter;
        PlayerUnit* unit;
        Enemy* enemy;
        bool isByUnit;
        float remaining;
        bool isFrozen = false;
    };

    void Add(HitStop stop);
    void Switch(HitStop const& stop, bool isStop) const;

    BattleContext& battle;
    std::vector<HitStop> running;
};

}
