#include "battle/units/AvoidanceStocks.h"

#include "battle/units/ZurUnit.h"
#include "utility/Sequences.h"

namespace ziz::Battle {

namespace {

constexpr size_t Most = 5;
constexpr float Endless = 999999, LastSeconds = 5;

}

bool AvoidanceStocks::Has(int unit, int abnormalId) const
{
    return std::ranges::any_of(stocks, [&](Stock const& stock) { return stock.IsOf(unit, abnormalId); });
}

void AvoidanceStocks::EndState(Stock const& last)
{
    if (auto* unit = battle.units->FindActive(last.unit))
        unit->Record().RestoreEmergencyAvoidanceSkill(last.abnormalId);
}

void AvoidanceStocks::Grant(int unit, int abnormalId, float duration, float radius, int count)
{
    auto const before = stocks;
    std::erase_if(stocks, [&](Stock const& stock) { return stock.abnormalId == abnormalId; });
    stocks.insert(stocks.end(), size_t(std::max(count, 0)), {unit, abnormalId, duration, radius});
    if (stocks.size() > Most)
        stocks.erase(stocks.begin(), stocks.end() - Most);

    // Whoever has lost all that his state granted loses the state.
    std::vector<Stock> ended;
    for (auto const& stock : before)
        if (!Has(stock.unit, stock.abnormalId) && std::ranges::none_of(ended, [&](Stock const& each) { return each.IsOf(stock.unit, stock.abnormalId); }))
            ended.push_back(stock);
    for (auto const& stock : ended)
        EndState(stock);
}

void AvoidanceStocks::Withdraw(int unit, int abnormalId)
{
    if (!Has(unit, abnormalId))
        return;
    std::erase_if(stocks, [&](Stock const& stock) { return stock.abnormalId == abnormalId; });
}

void AvoidanceStocks::Spend(int abnormalId)
{
    auto const found = std::ranges::find_if(stocks, [&](Stock const& stock) { return abnormalId == 0 || stock.abnormalId == abnormalId; });
    if (found == stocks.end())
        return;
    auto const spent = *found;
    stocks.erase(found);
    if (!FirstWith(stocks, spent.abnormalId, &Stock::abnormalId))
        EndState(spent);
}

void AvoidanceStocks::KeepOf(ZurUnit const& fallen)
{
    for (auto const& stock : stocks)
    {
        float const left = fallen.record.EmergencyAvoidanceDuration(stock.abnormalId);
        bool const isKept = std::ranges::any_of(waning, [&](Stock const& each) { return each.IsOf(stock.unit, stock.abnormalId); });
        if (stock.unit == fallen.UnitNumber() && left < Endless && !isKept)
            waning.push_back({stock.unit, stock.abnormalId, left, 0});
    }
}

void AvoidanceStocks::AddTimeToFallen(float seconds)
{
    for (auto& stock : waning)
        stock.duration += seconds;
}

bool AvoidanceStocks::IsRunningOut(Stock const& stock) const
{
    if (stock.duration > Endless)
        return false;
    if (auto* owner = battle.units->FindActive(stock.unit))
        return owner->Record().IsEmergencyAvoidanceLimit(stock.abnormalId);
    return std::ranges::any_of(waning, [&](Stock const& each) { return each.IsOf(stock.unit, stock.abnormalId) && each.duration <= LastSeconds; });
}

void AvoidanceStocks::Update(float seconds, bool isHeld)
{
    if (!isHeld)
        AddTimeToFallen(-seconds);
    for (auto const& stock : std::vector(waning))
        if (stock.duration < 0)
            Withdraw(stock.unit, stock.abnormalId);
    std::erase_if(waning, [](Stock const& stock) { return stock.duration < 0; });
}

std::vector<bool> AvoidanceStocks::RunningOut() const
{
    std::vector<bool> answers;
    for (auto const& stock : stocks)
        answers.push_back(IsRunningOut(stock));
    return answers;
}

}
