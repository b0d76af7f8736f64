// Whose ZUR uses its skill: one at a time, whoever got ready first, with a pause after each.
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
        return pause <= 0 && waiting[0] == unit;
    }
    void Leave(int unit) { std::erase(waiting, unit); }

    void Update(float seconds, bool isAnyoneRunning) { pause = isAnyoneRunning ? Pause : pause - seconds; }
    bool IsPausing() const { return pause > 0; }

private:
    static constexpr float Pause = 1.5f;

    std::vector<int> waiting;
    float pause = 0;
};

}
