#include "data/user/Tables.h"

#include "data/user/UserData.h"
#include "master/event/Expedition.h"
#include "master/mecha/Weapon.h"
#include "master/mecha/Zur.h"
#include "master/text/LoginBonus.h"
#include "utility/Random.h"

namespace data::user {

namespace {

/// The first of the latest.
template <class Record>
std::shared_ptr<Record> Latest(Records<Record> const& records)
{
    auto latest = std::ranges::max_element(records, {}, [](auto const& record) { return record->acquisitionDate.Date(); });
    return latest == records.end() ? nullptr : *latest;
}

/// Clearing a stage of the main quest opens an expedition.
bool IsOpen(int expeditionId)
{
    auto const* master = Master::ExpeditionMaster::GetById(expeditionId);
    if (!master || master->questId == 0)
        return false;
    auto const stage = UserData::Instance()->userQuestStageData.Get(master->questId);
    return stage && stage->cleared;
}

}

void UserShopDiaPresentData::apend(Pointer const& present)
{
    auto known = present ? Get(present->presentId) : nullptr;
    if (!known)
        return RecordTable::apend(present);
    known->status = present->status;
    known->acquiredDate = present->acquiredDate;
}

bool UserShopMoneyData::apend(Pointer product)
{
    if (!product || product->productId == 0)
        return false;
    RecordTable::apend(std::move(product));
    return true;
}

void UserShopUtilityData::apend(Pointer const& product)
{
    auto known = product ? getById(product->id) : nullptr;
    if (!known)
        return RecordTable::apend(product);
    known->times = product->times;
    known->purchaseDate = product->purchaseDate;
}

std::vector<int> UserEventQuestData::getClearedStageIds(int eventId) const
{
    std::vector<int> cleared;
    if (auto const event = Get(eventId))
        for (auto const& stage : event->userQuestProgress)
            if (stage.isCleared)
                cleared.push_back(stage.stageId);
    return cleared;
}

UserZurData::Pointer UserZurData::getByNew(int zurId) const
{
    return Latest(Where(&UserZur::zurId, zurId));
}

void UserZurData::removeWeapons(std::span<int64_t const> userWeaponIds)
{
    for (auto const& zur : data)
        if (std::ranges::find(userWeaponIds, zur->userWeaponId) != userWeaponIds.end())
            zur->userWeaponId = 0;
}

UserWeaponData::Pointer UserWeaponData::getByNew(int weaponId) const
{
    return Latest(Where(&UserWeapon::weaponId, weaponId));
}

Records<UserItemExpire> UserItemExpireData::getItems(int itemId) const
{
    auto const now = ServerClock::NetworkTime();
    auto left = Where([&](UserItemExpire const& stack) { return stack.itemId == itemId && !stack.consumed && stack.expireDate.UnixTime() > now; });
    std::ranges::stable_sort(left, {}, [](auto const& stack) { return stack->expireDate.Date(); });
    return left;
}

int UserLoginBonusRewardData::GetMaxDay(int loginBonusId) const
{
    auto const rewards = Where(&UserLoginBonusReward::loginBonusId, loginBonusId);
    if (rewards.empty())
        return Master::LoginBonusRewardMaster::GetMinDay(loginBonusId);
    return (*std::ranges::max_element(rewards, {}, [](auto const& reward) { return reward->day; }))->day;
}

void UserExpeditionData::Take(Records<UserExpedition> const& expeditions)
{
    data.clear();
    for (auto const* master : Master::ExpeditionMaster::GetAllRecords())
    {
        auto closed = std::make_shared<UserExpedition>();
        closed->expeditionId = master->id;
        apend(closed);
    }
    for (auto const& expedition : expeditions)
        apend(expedition);
}

void UserExpeditionData::apend(Pointer const& expedition)
{
    if (!expedition)
        return;
    auto record = GetOrAdd(expedition->expeditionId);
    *record = *expedition;
    if (record->status == UserExpedition::None && IsOpen(record->expeditionId))
        record->status = UserExpedition::Waiting;
    std::ranges::stable_sort(data, {}, [](auto const& each) { return each->expeditionId; });
}

void UserDictionaryData::intiZur()
{
    for (auto const& entry : data)
        if (auto const* zur = Master::ZurMaster::GetById(entry->masterId, 1))
            entry->number = zur->dictionaryNumber;
}

void UserDictionaryData::intiWeapon()
{
    for (auto const& entry : data)
        if (auto const* weapon = Master::WeaponMaster::GetById(entry->masterId))
            entry->number = weapon->dictionaryNumber;
}

void UserFollowData::random15()
{
    Records<UserFollow> drawn;
    std::ranges::sample(followUserList.data, std::back_inserter(drawn), 15, RandomUtility::Generator());
    followUserList.data = std::move(drawn);
}

}
