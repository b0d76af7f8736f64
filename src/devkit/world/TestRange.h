// The range on which extended weapons and skills are tried: one unit before a group of enemies that stand there and take it.
#pragma once

#include "battle/BattleSetup.h"

namespace ziz::Battle { class BattleContext; }

namespace ziz::devkit {

ENUM(TrialKind, Weapon, Pilot, Zur)

/// One of the unit's ways to attack, by the number of its row: an extended weapon, or the program of a pilot's or a ZUR's skill.
struct Trial
{
    TrialKind kind{};
    int number = 0;

    std::string Name() const;
    /// A battle in which the unit has nothing else besides its normal weapon, against groups or against one enemy `alone` at this distance.
    Battle::BattleSetup Setup(float alone = 0) const;
    bool IsRunning(Battle::BattleContext const& battle) const;

    /// All that the tables have.
    static std::vector<Trial> All();
};

/// What was seen of one use.
struct TrialResult
{
    float start = 0;                 ///< seconds after the battle began; below 0 if it never came to it
    float seconds = 0;               ///< until it rested again; below 0 if it never did
    int hits = 0;
    int enemies = 0;                 ///< how many different ones were hit
    int64_t damage = 0;
};

/// Fights without a window until it has been used once, and a little longer for what still flies.
TrialResult Try(Trial const& trial, uint32_t seed = 1, float alone = 0);

/// What the skill of a ZUR gives its unit: by how much the damage of a long fight grows, or shrinks, with it. 1 changes nothing.
float WorthOfSkill(int zurSkill, int level, float alone);

/// At which it is worth trying one enemy alone.
constexpr float LonelyDistances[] = {12, 20, 30, 45, 60, 75, 90, 110, 140};

}
