#include "server/GameDays.h"

#include "data/GameDay.h"
#include "master/shop/Billing.h"
#include "master/text/LoginBonus.h"
#include "master/text/Mission.h"
#include "server/Belongings.h"
#include "server/Missions.h"
#include "server/Rewards.h"

namespace server {

namespace {

/// What has begun since the player was last here.
struct Begun
{
    bool week = false, month = false;

    bool operator()(PuchaseLimitKind kind) const
    {
        return kind == PuchaseLimitKind::Daily || (kind == PuchaseLimitKind::Weekly && week) || (kind == PuchaseLimitKind::Monthly && month);
    }

    bool operator()(ResetType type) const
    {
        return type == ResetType::Daily || (type == ResetType::Weekly && week) || (type == ResetType::Monthly && month);
    }

    bool operator()(LoginBonusType type) const { return type == LoginBonusType::Monthly && month; }
    bool operator()(MissionType type) const { return type == MissionType::Daily || (type == MissionType::Weekly && week); }
};

/// Forgets the records whose row in a master table says that they count only for a time that is over.
template <class Master, class Table, class Id, class When>
void Forget(Begun const& begun, Table& table, Id Table::Record::*masterId, When Master::Record::*when)
{
    std::erase_if(table.data, [&](auto const& record) {
        auto const* row = Master::GetById(record.get()->*masterId);
        return row && begun(row->*when);
    });
}

/// What counts only for a time that is over.
void ForgetPast(PlayerData& player, Begun const& begun)
{
    Forget<Master::MissionMaster>(begun, player.mission, &UserMission::missionId, &Master::MissionRecord::missionType);
    Forget<Master::LoginBonusMaster>(begun, player.loginBonusRewards, &UserLoginBonusReward::loginBonusId, &Master::LoginBonusRecord::loginBonusType);
    Forget<Master::BillingItemMaster>(begun, player.userShopBilling, &UserShopBilling::billingItemId, &Master::BillingItemRecord::purchaseLimitKind);
    Forget<Master::ShopPackProductMaster>(begun, player.userShopPack, &UserShopPack::packProductId, &Master::ShopPackProductRecord::purchaseLimitKind);
    Forget<Master::ShopPointProductMaster>(begun, player.userPointShopPurchase, &UserShopPointPurchase::productId, &Master::ShopPointProductRecord::resetType);
    player.userShopMoney.data.clear();
    auto const now = ServerClock::NetworkDate();
    std::erase_if(player.userItemExpireData.data, [&](auto const& stack) { return stack->consumed || stack->expireDate.Date() <= now; });
    DropPastMails(player);
}

/// A subscription brings its goods on each of its days, whether the player is here or not.
void ServeSubscriptions(PlayerData& player, DateTime last, DateTime now)
{
    using std::chrono::days;
    for (auto const& contract : player.userShopSubscription.data)
    {
        if (!contract->isContract)
            continue;
        auto const lastDay = GameDay(contract->lastPurchasedDate.Date()) + SubscriptionLasts - days(1);
        if (auto const* product = Master::ShopSubscriptionProductMaster::First(&Master::ShopSubscriptionProductRecord::productId, contract->productId))
            for (auto day = GameDay(last); day < std::min(GameDay(now), lastDay); day = day + days(1))
                SendSubscribed(player, *product);
        contract->isContract = GameDay(now) <= lastDay;
    }
}

/// What was noted while the machine's clock ran ahead counts from now on, not only once that time has come.
void ForgetFuture(PlayerData& player, DateTime now)
{
    player.lastLoginBonus = std::min(player.lastLoginBonus, now);
    for (auto* since : {&player.userStatusData.staminaTime, &player.userStatusData.moneyDepositUpdateTime})
        if (now < since->Date())
            *since = ServerDate(now);
}

}

void BeginDays(PlayerData& player)
{
    auto const now = ServerClock::NetworkDate();
    ForgetFuture(player, now);
    auto const last = std::exchange(player.lastSeen, now);
    if (!IsNewGameDay(last, now))
        return;
    Begun const begun{WeeklyNextTime(last) <= now, MonthlyNextTime(last) <= now};
    ForgetPast(player, begun);

    auto& status = player.userStatusData;
    status.followUseCount = status.shopMoneyRefreshCount = 0;
    if (begun.week)
        status.almightyTicketCount = 0;
    if (begun.month)
        status.diaPurchaseMonth = 0;
    status.challengesToday = status.paidChallengesToday = 0;
    player.userQuestStatus.challengesToday = player.userQuestStatus.paidChallengesToday = 0;
    player.returnedTries.clear();
    for (auto const& event : player.userEventQuestStatuses.data)
        event->challengesToday = event->paidChallengesToday = 0;
    for (auto const& quest : player.userMaterialQuest.data)
        quest->times = 0;
    for (auto const& tower : player.userHive.data)
        tower->times = 0;
    bool const wasHereYesterday = last != DateTime() && GameDay(now) - GameDay(last) == std::chrono::days(1);
    status.loginConsecutiveDays = wasHereYesterday ? status.loginConsecutiveDays + 1 : 1;
    status.loginTotalDays += 1;
    status.todayCount = 1;
    RateCollection(player);  // there may be more to collect
    Count(player, Deed::LogIn);
    ServeSubscriptions(player, last, now);
}

}
