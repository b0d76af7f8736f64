#include "data/quest/SortieData.h"

#include "data/local/UserIngameData.h"
#include "data/local/UserSortieLendingData.h"
#include "data/quest/SquadRules.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"
#include "framework/store/LocalDataModel.h"
#include "master/character/Stamina.h"

#include <numeric>

namespace data::rt {

std::shared_ptr<Character> SortiePlayerUnit::Character() const
{
    return RuntimeData::Instance()->GetCharacter(record.userCharacterId);
}

std::shared_ptr<Character> SortiePlayerUnit::SupportCharacter() const
{
    return RuntimeData::Instance()->GetCharacter(record.userSupportId);
}

std::shared_ptr<ZUR> SortiePlayerUnit::Zur() const
{
    return RuntimeData::Instance()->GetZur(record.userZurId);
}

Unit SortiePlayerUnit::GetUnit() const
{
    Unit unit{.character = Character(), .supportCharacter = SupportCharacter(), .zur = Zur()};
    unit.isLending = !isEmpty() && record.userId != UserData::Instance()->userStatus->id;
    if (unit.character && unit.supportCharacter)
    {
        unit.character = std::make_shared<rt::Character>(*unit.character);
        unit.character->AdjustUnitParam(unit.supportCharacter->ParamTotal());
    }
    return unit;
}

void SortiePlayerUnit::addHp(int amount)
{
    record.userUnitCurrentHp = int(std::clamp<int64_t>(int64_t(record.userUnitCurrentHp) + amount, 0, std::max(record.userUnitMaxHp, 0)));
}

bool SortiePlayerGroup::exsistance() const
{
    return std::ranges::any_of(Units, [](auto const& unit) { return unit.record.userUnitCurrentHp > 0; });
}

int SortiePlayerGroup::Stamina() const
{
    auto const& quest = LocalDataModel::Get<LocalData::UserIngameData>()->Running();
    std::array<Unit, Group::Size> squad;
    std::ranges::transform(Units, squad.begin(), [&](SortiePlayerUnit const& unit) {
        if (unit.isEmpty())
            return Unit();
        return Unit{.character = unit.Character(), .supportCharacter = nullptr, .zur = unit.Zur(),
                    .staminaRate = Master::StaminaConsumptionRateMaster::GetRate(quest.lentBefore),
                    .isLending = unit.record.userId != UserData::Instance()->userStatus->id};
    });
    auto const lender = LocalDataModel::Get<LocalData::UserSortieLendingData>()->userInfo;
    int const fuel = FuelOf(squad, lender && lender->isFollow && lender->isFollower);
    return CampaignsOn(quest.type, quest.stageId).Change(CampaignBoon::Stamina, fuel);
}

void SortiePlayerGroup::AddStrength(Master::SimulationMassRecord const& square)
{
    if (square.stageGimmickType == SimulationStageGimmickType::PlayerStrengthen)
        strengthening.push_back(&square);
}

int SortiePlayerGroup::Bonus(int Master::SimulationMassRecord::*kind) const
{
    return std::accumulate(strengthening.begin(), strengthening.end(), 0, [&](int sum, auto const* square) { return sum + square->*kind; });
}

std::string SortieData::Text() const
{
    std::string text = "出撃部隊\n";
    for (auto const& group : Groups)
    {
        text += fmt::format("部隊 #{}\n", group->GroupNum);
        for (auto const& unit : group->Units)
        {
            auto const pilot = unit.Character();
            auto const zur = unit.Zur();
            text += fmt::format("  #{}\n    #{}\n    #{}\n", unit.record.unitId, pilot ? pilot->MasterRow().Name() : "none", zur ? zur->MasterRow().Name() : "none");
        }
    }
    return text;
}

std::shared_ptr<SortiePlayerGroup> SortieData::getGroup(int groupNum) const
{
    auto found = std::ranges::find(Groups, groupNum, [](auto const& group) { return group->GroupNum; });
    return found == Groups.end() ? nullptr : *found;
}

int SortieData::getExistanceGroupNum() const
{
    return int(std::ranges::count_if(Groups, [](auto const& group) { return group->exsistance(); }));
}

static bool IsAnyOut(auto isMeant)
{
    bool const isRunning = LocalDataModel::Get<LocalData::UserIngameData>()->IsQuestRunning();
    return isRunning && std::ranges::any_of(RuntimeData::Instance()->sortieData.Groups, [&](auto const& group) {
        return group && std::ranges::any_of(group->Units, [&](auto const& unit) { return isMeant(unit.record); });
    });
}

bool IsOnSortie(int64_t zurId)
{
    return IsAnyOut([=](auto const& unit) { return unit.userZurId == zurId; });
}

bool IsPilotOnSortie(int64_t pilotId)
{
    return IsAnyOut([=](auto const& unit) { return unit.userCharacterId == pilotId || unit.userSupportId == pilotId; });
}

}
