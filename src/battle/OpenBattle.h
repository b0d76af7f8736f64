// Leads to the battle that the server has begun. Developers may decide how it ends instead.
#pragma once

#include "data/quest/ResultStatus.h"
#include "master/Enums.h"

namespace ziz::Battle {

class BattleContext;
struct BattleSetup;

void OpenBattle();

/// How battles end that nobody fights, one after the other; the last one counts for all that follow. Without any, a window asks.
struct StandIn
{
    static inline bool isOn = false;
    static inline std::vector<data::rt::ResultStatus> outcomes;
    static inline bool areFought = false;  ///< they are, by the same rules, but in no time and unseen
};

/// What a sample squad fights where no quest runs.
struct SampleBattle
{
    static inline int stage = 1012;
    static inline int level = 10;
    static inline QuestType kind{};
    static inline std::function<void(BattleSetup&)> adjust;   ///< the last word on it
    static inline std::function<void(BattleContext&)> watch;  ///< once it can be seen
};

}
