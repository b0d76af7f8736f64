#include "battle/enemies/EnemyAct.h"

#include "battle/Regions.h"

namespace ziz::Battle {

namespace {

constexpr float UnitHeight = 17;

}

void EnemyZone::Switch(bool wanted)
{
    isOn = wanted;
    if (!isOn)
        inside.clear();
}

std::vector<PlayerUnit*> EnemyZone::TakeNewcomers(UnitRoster const& units, glm::mat4 const& place)
{
    if (!isOn)
        return {};
    std::vector<PlayerUnit*> now, newcomers;
    PlacedRegion const placed(region, place);
    for (auto* unit : units.ActiveUnits())
        if (StandsIn(placed, unit->Position(), unit->Radius(), UnitHeight))
        {
            now.push_back(unit);
            if (std::ranges::find(inside, unit) == inside.end())
                newcomers.push_back(unit);
        }
    inside = std::move(now);
    return newcomers;
}

EnemyAct::EnemyAct(Master::EnemyActionSetRecord const& row, Step step)
    : row(row), attackKind(row.attackKind), attackRange(RangeOf(row)), attackableRange(std::max(RangeOf(row), row.value1_2)), step(std::move(step))
{
    SetInterval(row.value1_3, row.value1_4);
}

void EnemyAct::SetInterval(float min, float max)
{
    float const low = min < 0 ? max : min;
    std::tie(minInterval, maxInterval) = std::minmax({std::max(low, 0.0f), std::max(max < 0 ? low : max, 0.0f)});
}

void EnemyAct::Arm()
{
    index = 0;
    isAvailable = isExecuting = false;
    blow.Switch(false);
    warning.Switch(false);
    isCooling = true;
    coolTime = float(row.initialCooltime);
}

bool EnemyAct::Cool(float seconds)
{
    if (!isCooling || (coolTime -= seconds) > 0)
        return false;
    isCooling = false;
    isAvailable = true;
    return true;
}

void EnemyAct::Begin()
{
    if (std::exchange(isExecuting, true))
        return;
    index = 0;
    onBegin.Send();
}

bool EnemyAct::Update()
{
    if (!step())
        return false;
    isCooling = true;
    coolTime = std::max(float(row.normalCooltime), 0.0f);
    End();
    return true;
}

void EnemyAct::End()
{
    if (std::exchange(isExecuting, false))
        onEnd.Send();
}

}
