#include "battle/units/UnitRoster.h"

#include "rules/Numbers.h"

namespace ziz::Battle {

namespace {

template <class Test>
PlayerUnit* First(UnitRoster::Units const& units, Test test)
{
    auto found = std::ranges::find_if(units, test);
    return found == units.end() ? nullptr : *found;
}

}

PlayerUnit* UnitRoster::Find(int unitNumber) const
{
    return First(AllUnits(), [&](auto* unit) { return unit->UnitNumber() == unitNumber; });
}

PlayerUnit* UnitRoster::FindActive(int unitNumber) const
{
    return First(ActiveUnits(), [&](auto* unit) { return unit->UnitNumber() == unitNumber; });
}

PlayerUnit* UnitRoster::PosessedUnit() const
{
    return First(AllUnits(), [](auto* unit) { return unit->IsPosession(); });
}

PlayerUnit* UnitRoster::LeastHpUnit(AttributeType attribute) const
{
    auto isWeaker = [](PlayerUnit const& one, PlayerUnit const& other) {
        float const ratio = float(one.CurrentHp()) / float(one.MaxHp());
        float const otherRatio = float(other.CurrentHp()) / float(other.MaxHp());
        return ratio < otherRatio || (IsSame(ratio, otherRatio) && one.MaxHp() > other.MaxHp());
    };

    PlayerUnit* least = nullptr;
    for (auto* unit : ActiveUnits())
        if (attribute == AttributeType::ALL || unit->Stats().attribute == attribute)
            if (!least || isWeaker(*unit, *least))
                least = unit;
    return least;
}

void UnitRoster::NoticeStopAll(bool isStop, bool isStopMove, bool isSkillLate)
{
    for (auto* unit : AllUnits())
        unit->NoticeHitStop(isStop, isStopMove, isSkillLate);
}

}
