// Whose ZUR uses its skill: one at a time, whoever got ready first.
#pragma once

namespace ziz::Battle {

class ZurSkillTurns
{
public:
    /// Asked in every frame by a unit that is ready, until it was its turn.
    bool IsTurnOf(int unit)
    {
        if (std::ranges::find(waiting, unit) == waiting.end())
            waiting.push_back(unit);
        return !IsPausing() && waiting[0] == unit;
    }
    void Leave(int unit) { std::erase(waiting, unit); }

    /// While one runs, a clock goes round. The next may begin when it has come round once more.
    void Update(float seconds, bool isAnyoneRunning)
    {
        constexpr float Round = 1.5f;
        isRunning = isAnyoneRunning;
        if (!IsPausing() || (clock += seconds) >= Round)
            clock = 0;
    }
    bool IsPausing() const { return isRunning || clock > 0; }

private:
    std::vector<int> waiting;
    bool isRunning = false;
    float clock = 0;
};

}
