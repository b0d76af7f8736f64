// The player's missions and login bonuses, and what the home screen draws attention to.
#pragma once

#include "data/runtime/ItemContainer.h"
#include "data/user/ItemRecords.h"
#include "data/user/RewardRecords.h"
#include "master/text/Banner.h"
#include "master/text/LoginBonus.h"
#include "master/text/Mission.h"

namespace data::rt {

/// Reads the player's record each time.
struct Mission
{
    Master::MissionRecord const& master;
    std::shared_ptr<UserMission> user;

    bool isAchieved() const { return user->achievementValue >= master.targetValue; }
    bool isRecieved() const { return user->isReceived; }
    std::vector<ItemContainer> Rewards() const;
};

/// In the order of their priority. Of events only those that run now.
std::vector<Mission> MissionsOf(MissionType type);

/// Nobody can take this present any more.
bool IsOver(UserMail const& present);

/// One bonus with its rewards, day by day.
struct LoginBonus
{
    Master::LoginBonusRecord const& master;
    std::vector<Master::LoginBonusRewardRecord const*> rewards;
    int received = 0;  ///< how many of them the player has had
    bool isFromToday = false;  ///< the last of these just now
    DateTime end;              ///< for this player

    /// Null before the first and after the last.
    Master::LoginBonusRewardRecord const* TodayReward() const { return At(received - 1); }
    Master::LoginBonusRewardRecord const* NextReward() const { return At(received); }

private:
    Master::LoginBonusRewardRecord const* At(int day) const { return day >= 0 && day < int(rewards.size()) ? rewards[day] : nullptr; }
};

/// Those that the player takes part in, as they are shown. `justReceived` are the rewards of this login.
std::vector<LoginBonus> LoginBonuses(Records<UserLoginBonusReward> const& justReceived);

/// The adverts that run now, without those that the player doesn't want to see again today. The most important is shown last.
std::vector<Master::AdvertiseRecord const*> AdvertsToShow();

}

namespace ziz {

ENUM(HomeMenuItem, MenuTop, Expedition, Mission, Dictionary, Warehouse, Follow, Shop, ExchangeShop, MailBox, Infomation)

}

namespace data::rt {

struct HomeBadge
{
    bool mark = false;
    int number = 0;
    DateTime date;  ///< when it will change by itself; none if it won't
};

/// As things are now. The menu itself is marked when any entry is, mail apart.
std::map<HomeMenuItem, HomeBadge> HomeBadges();

}
