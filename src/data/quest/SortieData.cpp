#include "data/quest/SortieData.h"

#include "data/local/UserIngameData.h"
#include "data/local/UserSortieLendingData.h"
#include "data/quest/SquadRules.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"
#include "framework/store/LocalDataModel.h"
#include "master/character/Stamina.h"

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

void SortiePlayerGroup::addStrength(Master::SimulationMassRecord const& mass)
{
    using Mass = Master::SimulationMassRecord;
    using Gain = UserSortiePlayerStrengthen;
    static constexpr std::pair<float Gain::*, int Mass::*> gains[] = {
        {&Gain::userCharacter_Fighting, &Mass::playerUnitCharacter_Fighting},
        {&Gain::userCharacter_Shooting, &Mass::playerUnitCharacter_Shooting},
        {&Gain::userCharacter_Hit, &Mass::playerUnitCharacter_Hit},
        {&Gain::userCharacter_Avoidance, &Mass::playerUnitCharacter_Avoidance},
        {&Gain::userCharacter_Hp, &Mass::playerUnitCharacter_Hp},
        {&Gain::userZur_Hp, &Mass::playerUnitZur_Hp},
        {&Gain::userZur_Reload, &Mass::playerUnitZur_Reload},
        {&Gain::userWeapon_Firepower, &Mass::playerUnitWeapon_Firepower},
        {&Gain::userWeapon_Attack, &Mass::playerUnitWeapon_Attack},
        {&Gain::userWeapon_AttackRate, &Mass::playerUnitWeapon_AttackRate},
        {&Gain::userWeapon_Reload, &Mass::playerUnitWeapon_Reload},
        {&Gain::userWeapon_Capacity, &Mass::playerUnitWeapon_Capacity},
        {&Gain::userWeapon_AttackRange, &Mass::playerUnitWeapon_AttackRange},
        {&Gain::userCharacterSkill_Fighting, &Mass::playerCharacterSkill_Fighting},
        {&Gain::userCharacterPassivSkill_Fighting, &Mass::playerCharacterPassivSkill_Fighting},
        {&Gain::userCharacterExPassiveSkill_Fighting, &Mass::playerCharacterExPassivSkill_Fighting},
        {&Gain::userZurSkill_Fighting, &Mass::playerZurSkill_Fighting},
        {&Gain::userZurPassivSkill_Fighting, &Mass::playerZurPassivSkill_Fighting},
        {&Gain::userZurPassivSkill2_Fighting, &Mass::playerZurPassivSkill2_Fighting},
        {&Gain::userUnit_Speed, &Mass::playerUnit_Speed},
        {&Gain::userUnit_Critical, &Mass::playerUnit_Critical},
        {&Gain::userUnit_CriticalDamage, &Mass::playerUnit_criticalDamage},
    };
    for (auto const& [gained, offered] : gains)
        Strengthen.*gained += float(mass.*offered);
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

void SortieData::setMassId(int groupNum, int massId)
{
    if (auto const group = getGroup(groupNum))
        group->info.oldMassId = std::exchange(group->info.currentMassId, massId);
}

bool IsOnSortie(int64_t zurId)
{
    bool const isRunning = LocalDataModel::Get<LocalData::UserIngameData>()->IsQuestRunning();
    return isRunning && std::ranges::any_of(RuntimeData::Instance()->sortieData.Groups, [&](auto const& group) {
        return group && std::ranges::count(group->Units, zurId, [](auto const& unit) { return unit.record.userZurId; }) > 0;
    });
}

}
