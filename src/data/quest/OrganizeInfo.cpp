#include "data/quest/OrganizeInfo.h"

#include "data/local/UserIngameData.h"
#include "data/local/UserSortieLendingData.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"
#include "framework/store/LocalDataModel.h"

namespace data::rt {

namespace {

auto Lending()
{
    return LocalDataModel::Get<LocalData::UserSortieLendingData>();
}

auto Running()
{
    return LocalDataModel::Get<LocalData::UserIngameData>();
}

std::shared_ptr<SortiePlayerGroup> NewGroup(int number, int organizeNum, std::span<Unit const> units, int (*hpOf)(Unit const&))
{
    auto group = std::make_shared<SortiePlayerGroup>();
    group->GroupNum = number;
    group->organizeNum = organizeNum;
    group->info.organizeNum = group->Strengthen.organizeNum = number;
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
    bool isLent = false;
    int const numbers[] = {group1, group2};
    for (int index = 0; index < 2; ++index)
        if (numbers[index] >= 1 && numbers[index] <= Group::Count)
        {
            auto const squad = GetSquad(numbers[index]);
            isLent = isLent || std::ranges::any_of(squad, &Unit::isLending);
            sortie.Groups.push_back(NewGroup(index + 1, numbers[index], squad, [](Unit const& unit) { return unit.SortieHp(); }));
        }
    Running()->SendOut(group1, group2);

    if (isLent)
    {
        auto const lending = Lending();
        // Whom chance has brought here is in no list after a restart.
        if (auto const lender = UserData::Instance()->GetFollow(lending->userId))
            lending->userInfo = lender;
        lending->isValid = true;
        lending->Save();
    }
}

void OrganizeInfo::SetMockSortie(int organizeNum, std::span<Unit const> units)
{
    RuntimeData::Instance()->sortieData.Groups = {
        NewGroup(1, organizeNum, units, [](Unit const& unit) { return unit.character->HPMax() + unit.zur->Durable(); })};
}

void OrganizeInfo::CheckSortie()
{
    auto const running = Running();
    if (RuntimeData::Instance()->sortieData.Groups.empty() && running->Running().mapId != 0)
        SetSortie(running->SortieSquad(1), running->SortieSquad(2));
}

void OrganizeInfo::SetLendingUnit(int groupNum, int unitNum, int64_t userCharacterId, int64_t userSupportId, int64_t userZurId, bool isMutualFollow)
{
    auto const copy = [](auto const& record) { return record ? std::make_shared<std::decay_t<decltype(*record)>>(*record) : nullptr; };
    auto const& user = *UserData::Instance();
    auto const lending = Lending();
    lending->groupNumber = groupNum;
    lending->unitNumber = unitNum;
    lending->userCharacterId = userCharacterId;
    lending->userSupportId = userSupportId;
    lending->userZurId = userZurId;
    lending->isMutualFollow = isMutualFollow;
    lending->userCharacter = copy(user.GetCharacter(userCharacterId));
    lending->userSupport = copy(user.GetCharacter(userSupportId));
    lending->userZur = copy(user.GetZur(userZurId));
    lending->userWeapon = copy(user.GetWeapon(lending->userZur ? lending->userZur->userWeaponId : 0));
    lending->userId = lending->userCharacter ? lending->userCharacter->userId : 0;
    lending->Save();
}

void OrganizeInfo::ClearLendingUnit()
{
    auto const lending = Lending();
    lending->Clear();
    lending->userInfo = nullptr;
    lending->Save();
}

Squad OrganizeInfo::GetSquad(int groupNum)
{
    auto const& runtime = *RuntimeData::Instance();
    auto squad = runtime.groups.at(size_t(groupNum - 1)).units;
    auto const lending = Lending();
    if (lending->IsValid() && lending->groupNumber == groupNum && lending->unitNumber >= 1 && lending->unitNumber <= Group::Size)
        squad[size_t(lending->unitNumber - 1)] = {.character = runtime.GetCharacter(lending->userCharacterId),
                                                  .supportCharacter = runtime.GetCharacter(lending->userSupportId),
                                                  .zur = runtime.GetZur(lending->userZurId),
                                                  .staminaRate = runtime.userStatus.FollowStaminaRate(),
                                                  .isLending = true};
    return squad;
}

}
