#include "data/quest/SortieSquads.h"

#include "data/local/UserIngameData.h"
#include "data/quest/OrganizeInfo.h"
#include "framework/store/LocalDataModel.h"

namespace data::rt {

namespace {

template <class View>
bool IsSame(View const& here, View const& there)
{
    return here && there && here->Id() == there->Id();
}

bool ShareFighter(Unit const& one, Unit const& other) { return IsSame(one.zur, other.zur) || IsSame(one.character, other.character); }

bool ShareAnything(Unit const& one, Unit const& other)
{
    return ShareFighter(one, other) || IsSame(one.character, other.supportCharacter) || IsSame(one.supportCharacter, other.character) ||
           IsSame(one.supportCharacter, other.supportCharacter);
}

}

SortieSquads SortieSquads::Last(SquadLimit limit)
{
    auto const saved = LocalDataModel::Get<LocalData::UserIngameData>();
    SortieSquads squads{{saved->SortieSquad(1), saved->SortieSquad(2)}};
    squads.ReleaseEmpty();
    if (limit == 1)
        squads.numbers = {squads.numbers[0] != 0 ? squads.numbers[0] : squads.numbers[1], 0};
    return squads;
}

void SortieSquads::Put(size_t place, int number)
{
    auto& other = numbers.at(1 - place);
    if (number != 0 && other == number)
        other = numbers[place];
    numbers[place] = number;
}

bool SortieSquads::WouldClash(size_t place, int number) const
{
    auto changed = *this;
    changed.Put(place, number);
    return Clash(UnitsOfSquad(changed.numbers[0]), UnitsOfSquad(changed.numbers[1]));
}

void SortieSquads::Release(int number) { std::ranges::replace(numbers, number, 0); }

void SortieSquads::ReleaseEmpty()
{
    std::ranges::replace_if(numbers, [](int number) { return !HasUnits(UnitsOfSquad(number)); }, 0);
}

Squad UnitsOfSquad(int number) { return number > 0 ? OrganizeInfo::GetSquad(number) : Squad(); }

bool HasUnits(Squad const& squad)
{
    return std::ranges::any_of(squad, [](Unit const& unit) { return unit.character || unit.zur; });
}

bool Clash(Squad const& one, Squad const& other)
{
    return std::ranges::any_of(one, [&](Unit const& unit) {
        return std::ranges::any_of(other, [&](Unit const& each) { return ShareFighter(unit, each); });
    });
}

std::array<bool, Group::Size> SharedWith(Squad const& other, Squad const& squad)
{
    std::array<bool, Group::Size> isShared{};
    std::ranges::transform(squad, isShared.begin(), [&](Unit const& unit) {
        return std::ranges::any_of(other, [&](Unit const& each) { return ShareAnything(each, unit); });
    });
    return isShared;
}

std::string WhyNotSortie(StageDemands const& stage, SquadLimit limit, SortieSquads const& squads)
{
    auto const going = std::ranges::count_if(squads.numbers, [](int number) { return number != 0; });
    if (going < std::max(limit, 1))
        return "部隊が選択されていません。";
    std::vector<Squad> units;
    for (int const number : squads.numbers)
        if (number != 0)
            units.push_back(UnitsOfSquad(number));

    if (std::ranges::any_of(units, IsOnlyLent))
        return "傭兵のみの編成のため、\n出撃できません。";
    if (!std::ranges::all_of(units, HasUnits))
        return "部隊が編成されていないため出撃できません。";
    if (std::ranges::any_of(units, [&](Squad const& squad) { return IsBarred(stage, squad); }))
        return "編成制限に抵触しているため出撃できません。";
    if (units.size() > 1 && std::ranges::any_of(SharedWith(units[0], units[1]), std::identity()))
        return "同一の操縦士・機体・兵装・サポートユニットが複数編成されています。重複しないように部隊を編成してください。";
    return {};
}

}
