#include "data/runtime/MissionData.h"

#include "data/GameDay.h"
#include "data/local/UserAdvertiseData.h"
#include "data/quest/EventData.h"
#include "data/quest/ExpeditionData.h"
#include "data/runtime/RuntimeData.h"
#include "data/runtime/ShopProducts.h"
#include "data/user/UserData.h"
#include "framework/store/LocalDataModel.h"

namespace data::rt {

namespace {

bool IsShown(Master::MissionRecord const& mission)
{
    if (mission.eventId == 0)
        return true;
    auto const event = RuntimeData::Instance()->eventGroupData.GetEventData(mission.eventId);
    return event && event->isEventActive();
}

template <std::predicate<Master::MissionRecord const&> Test>
std::vector<Mission> MissionsWhere(Test test)
{
    auto rows = Master::MissionMaster::Where([&](auto const& master) { return IsShown(master) && test(master); });
    std::ranges::stable_sort(rows, {}, &Master::MissionRecord::priority);
    std::vector<Mission> missions;
    for (auto const* master : rows)
        if (auto const record = ziz::UserData::Instance()->userMissionData.Get(master->id))
            missions.push_back({*master, record});
    return missions;
}

/// The first of several moments that are still to come.
void TakeNearest(DateTime& nearest, DateTime moment)
{
    if (moment > ServerClock::NetworkDate() && (nearest == DateTime() || moment < nearest))
        nearest = moment;
}

HomeBadge ExpeditionBadge()
{
    auto const& expeditions = RuntimeData::Instance()->expeditionData.Expedtions;
    return {.mark = std::ranges::any_of(expeditions, [](auto const& expedition) { return expedition->isComplete(); })};
}

/// Changes with the week.
HomeBadge MissionBadge()
{
    auto const missions = MissionsWhere([](auto const&) { return true; });
    return {.mark = std::ranges::any_of(missions, [](Mission const& mission) { return mission.isAchieved() && !mission.isRecieved(); }),
            .date = WeeklyNextTime(ServerClock::NetworkDate())};
}

/// Changes when the next item expires.
HomeBadge WarehouseBadge()
{
    auto const& items = RuntimeData::Instance()->itemData;
    HomeBadge badge{.mark = items.UpdateCheck()};
    for (auto const& item : items.GetItemAll())
        TakeNearest(badge.date, item->ExpireDate());
    return badge;
}

/// Changes when the next pack is taken from sale.
HomeBadge ShopBadge()
{
    HomeBadge badge{.mark = ShopProducts::HasNews()};
    for (bool const isSpecial : {false, true})
        for (auto const& pack : ShopProducts::Packs(isSpecial))
            if (pack.master.limitedTime)
                TakeNearest(badge.date, pack.master.EndDate());
    return badge;
}

HomeBadge FollowBadge()
{
    auto const& followers = ziz::UserData::Instance()->userFollowerData.followUserList.data;
    return {.mark = std::ranges::any_of(followers, [](auto const& follower) { return follower->isNew; })};
}

HomeBadge MailBadge()
{
    auto const& mails = ziz::UserData::Instance()->userMailData.data;
    auto const waiting = std::ranges::count_if(mails, [](auto const& mail) { return !mail->readFlag && !IsOver(*mail); });
    return {.mark = waiting > 0, .number = int(waiting)};
}

}

std::vector<ItemContainer> Mission::Rewards() const
{
    std::vector<ItemContainer> rewards;
    for (auto const* reward : master.rewards())
        rewards.emplace_back(reward->itemType, reward->itemId, reward->amount);
    return rewards;
}

std::vector<Mission> MissionsOf(MissionType type)
{
    return MissionsWhere([=](auto const& master) { return master.missionType == type; });
}

bool IsOver(UserMail const& present)
{
    auto const deadline = present.deadlineDate.Date();
    return deadline != DateTime() && deadline < ServerClock::NetworkDate();
}

std::vector<LoginBonus> LoginBonuses(Records<UserLoginBonusReward> const& justReceived)
{
    auto const& user = *ziz::UserData::Instance();
    auto rows = Master::LoginBonusMaster::Where([&](auto const& master) { return user.userLoginBonusData.Get(master.id) != nullptr; });
    auto const endOf = [&](auto const* row) { return user.userLoginBonusData.Get(row->id)->endDate.Date(); };
    std::ranges::stable_sort(rows, {}, [&](auto const* row) { return std::tuple(-row->displayOrder, endOf(row), -row->id); });

    std::vector<LoginBonus> bonuses;
    for (auto const* master : rows)
    {
        auto const isOfBonus = [&](auto const& reward) { return reward->loginBonusId == master->id; };
        bonuses.push_back({*master, Master::LoginBonusRewardMaster::GetByLoginBonusId(master->id),
                           int(std::ranges::count_if(user.userLoginBonusRewardData.data, isOfBonus)), std::ranges::any_of(justReceived, isOfBonus),
                           endOf(master)});
        std::ranges::stable_sort(bonuses.back().rewards, {}, &Master::LoginBonusRewardRecord::day);
    }
    return bonuses;
}

std::vector<Master::AdvertiseRecord const*> AdvertsToShow()
{
    std::vector<Master::AdvertiseRecord const*> adverts;
    auto const now = ServerClock::NetworkDate();
    auto const seen = ziz::LocalDataModel::Get<ziz::LocalData::UserAdvertiseData>();
    for (int id : ziz::UserData::Instance()->advertiseIds)
    {
        auto const* advert = Master::AdvertiseMaster::GetById(id);
        if (advert && advert->StartDate() <= now && now < advert->EndDate() && !seen->IsDoneAdvertise(id, now))
            adverts.push_back(advert);
    }
    std::ranges::stable_sort(adverts, {}, &Master::AdvertiseRecord::priority);
    return adverts;
}

std::map<HomeMenuItem, HomeBadge> HomeBadges()
{
    using enum HomeMenuItem;
    std::map<HomeMenuItem, HomeBadge> badges = {
        {Expedition, ExpeditionBadge()},
        {HomeMenuItem::Mission, MissionBadge()},
        {Warehouse, WarehouseBadge()},
        {Follow, FollowBadge()},
        {Shop, ShopBadge()},
        {MailBox, MailBadge()},
    };
    HomeBadge menu;
    for (auto const& [item, badge] : badges)
    {
        menu.mark |= badge.mark && item != MailBox;
        TakeNearest(menu.date, badge.date);
    }
    badges[MenuTop] = menu;
    for (auto item : {Dictionary, ExchangeShop, Infomation})
        badges[item];
    return badges;
}

}
