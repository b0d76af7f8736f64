#include "data/quest/OrganizeInfo.h"

#include "data/local/UserIngameData.h"
#include "data/quest/NextSortie.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/TutorialManager.h"
#include "framework/store/LocalDataModel.h"

namespace data::rt {

namespace {

auto Running()
{
    return LocalDataModel::Get<LocalData::UserIngameData>();
}

std::shared_ptr<SortiePlayerGroup> NewGroup(int number, int organizeNum, std::span<Unit const> units, int (*hpOf)(Unit const&))
{
    auto group = std::make_shared<SortiePlayerGroup>();
    group->GroupNum = number;
    group->organizeNum = organizeNum;
    group->info.organizeNum = number;
    for (int place = 0; place < Group::Size; ++place)
    {
        UserSortiePlayerGroup record{.organizeNum = number, .unitId = place + 1};
        if (place < int(units.size()) && units[place].isValid())
        {
            auto const& unit = units[place];
            record.userId = unit.character->UserData()->userId;
            record.userCharacterId = unit.character->Id();
            record.userSupportId = unit.supportCharacter ? unit.supportCharacter->Id() : 0;
            record.userZurId = unit.zur->Id();
            record.userUnitCurrentHp = record.userUnitMaxHp = hpOf(unit);
        }
        group->Units[place] = SortiePlayerUnit(record);
    }
    return group;
}

}

void OrganizeInfo::SetSortie(int group1, int group2)
{
    auto& sortie = RuntimeData::Instance()->sortieData;
    sortie.Groups.clear();
    int const numbers[] = {group1, group2};
    for (int index = 0; index < 2; ++index)
        if (numbers[index] >= 1 && numbers[index] <= Group::Count)
            sortie.Groups.push_back(NewGroup(index + 1, numbers[index], GetSquad(numbers[index]), [](Unit const& unit) { return unit.SortieHp(); }));
    Running()->SendOut(group1, group2);
    if (!TutorialManager::Instance().IsEnd())
        Log("{}", sortie.Text());
}

void OrganizeInfo::SetSortieAgain() { SetSortie(Running()->SortieSquad(1), Running()->SortieSquad(2)); }

void OrganizeInfo::SetMockSortie(int organizeNum, std::span<Unit const> units)
{
    RuntimeData::Instance()->sortieData.Groups = {
        NewGroup(1, organizeNum, units, [](Unit const& unit) { return unit.character->HPMax() + unit.zur->Durable(); })};
}

void OrganizeInfo::CheckSortie()
{
    if (RuntimeData::Instance()->sortieData.Groups.empty() && Running()->Running().mapId != 0)
        SetSortieAgain();
}

Squad OrganizeInfo::GetSquad(int groupNum)
{
    auto const& runtime = *RuntimeData::Instance();
    auto squad = runtime.groups.at(size_t(groupNum - 1)).units;
    auto const& lent = NextSortie::Lent();
    if (lent.IsValid() && lent.groupNumber == groupNum && lent.unitNumber >= 1 && lent.unitNumber <= Group::Size)
        squad[size_t(lent.unitNumber - 1)] = {.character = runtime.GetCharacter(lent.userCharacterId),
                                              .supportCharacter = runtime.GetCharacter(lent.userSupportId),
                                              .zur = runtime.GetZur(lent.userZurId),
                                              .staminaRate = runtime.userStatus.FollowStaminaRate(),
                                              .isLending = true};
    return squad;
}

}
