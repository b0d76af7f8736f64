#include "battle/units/Areas.h"

#include "battle/BattleContext.h"
#include "battle/Regions.h"

namespace ziz::Battle {

void Areas::Open(Area wanted)
{
    wanted.interval = wanted.life / float(std::max(wanted.hits, 1));
    auto& area = *open.emplace_back(std::make_unique<Area>(std::move(wanted)));
    Step(area, 0);
}

void Areas::Update(float seconds)
{
    // What a blow sets off may open others.
    for (size_t i = 0; i < open.size(); ++i)
        if (onlyOwner == 0 || open[i]->owner == onlyOwner)
            Step(*open[i], seconds);
    std::erase_if(open, [](auto const& area) { return area->life <= 0; });
}

void Areas::Step(Area& area, float seconds)
{
    for (auto* enemy : EnemiesIn(battle, area.region, area.place()))
        if (std::ranges::find(area.touched, Target(enemy), &Area::Touched::enemy) == area.touched.end())
            area.touched.push_back({enemy, area.hits, 0});
    for (size_t i = 0; i < area.touched.size(); ++i)
    {
        auto& touched = area.touched[i];
        auto* enemy = static_cast<Enemy*>(touched.enemy.Get());
        if (!enemy || enemy->IsDead() || touched.hitsLeft <= 0 || (touched.next -= seconds) > 0)
            continue;
        touched.next += area.interval;
        --touched.hitsLeft;
        area.strike(*enemy, area.hits - touched.hitsLeft);
    }
    area.life -= seconds;
}

}
