// The pause before an enemy's attack, and the one after it.
#pragma once

namespace ziz::Battle {

/// What holds the enemy holds its wait too, which then goes on with what was left.
class EnemyWait
{
public:
    void Start(float seconds)
    {
        length = left = seconds;
        isHeld = false;
    }

    void Hold() { isHeld = true; }
    bool IsHeld() const { return isHeld; }

    /// Starts, or goes on if it was held.
    void Resume(float seconds)
    {
        if (!std::exchange(isHeld, false))
            Start(seconds);
    }

    /// True when it is over.
    bool Pass(float seconds) { return (left -= seconds) <= 0; }
    float Left() const { return left; }
    float Passed() const { return length - left; }

private:
    float length = 0, left = 0;
    bool isHeld = false;
};

}
