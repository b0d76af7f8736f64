// The pause before an enemy's attack, and the one after it.
#pragma once

namespace ziz::Battle {

/// Who is held while he waits begins anew, once the rest of it is over.
class EnemyWait
{
public:
    void Start(float seconds) { left = seconds; }
    /// True when it is over.
    bool Pass(float seconds) { return (left -= seconds) <= 0; }
    float Left() const { return left; }

private:
    float left = 0;
};

}
