// Places where enemies get hurt for a while: blows, shock waves, explosions.
#pragma once

#include "battle/enemies/EnemySide.h"
#include "platform/world/Region.h"

namespace ziz::Battle {

class BattleContext;

struct Area
{
    int owner = 0;                   ///< the unit's number
    Region region;
    std::function<glm::mat4()> place;    ///< where it is now
    float life = 0;                  ///< seconds that are left
    int hits = 1;                    ///< on everyone who is or comes inside, spread over its life
    std::function<void(Enemy&, int number)> strike;      ///< its hits on each enemy are counted from 1

    struct Touched
    {
        Target enemy;
        int hitsLeft;
        float next;
    };
    float interval = 0;
    std::vector<Touched> touched;
};

class Areas
{
public:
    explicit Areas(BattleContext& battle) : battle(battle) {}

    /// Whoever is inside is hit at once.
    void Open(Area area);
    void Update(float seconds);
    void Clear() { open.clear(); }

    /// While a pilot's skill holds the field, only his own go on. 0 lets all go on.
    int onlyOwner = 0;

private:
    void Step(Area& area, float seconds);

    BattleContext& battle;
    std::vector<std::unique_ptr<Area>> open;
};

}
