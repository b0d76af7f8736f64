// What happens a while later in a battle, in the battle's own time.
#pragma once

#include "Common.h"

namespace ziz::Battle {

class BattleTimers
{
public:
    void After(float seconds, std::function<void()> action) { waiting.push_back({seconds, std::move(action)}); }

    /// In the order in which they were set. What an action sets starts with the next frame.
    void Update(float seconds);

private:
    struct Timer
    {
        float remaining;
        std::function<void()> action;
    };

    std::vector<Timer> waiting;
};

}
