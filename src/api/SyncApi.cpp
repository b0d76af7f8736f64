#include "api/SyncApi.h"

#include "api/ProtocolRecords.h"
#include "api/SyncRecords.h"
#include "api/Tutorial.h"
#include "data/GameDay.h"
#include "data/local/UserIngameData.h"
#include "data/quest/BackgroundRepeatData.h"
#include "data/runtime/RuntimeData.h"
#include "framework/store/LocalDataModel.h"
#include "master/quest/QuestStage.h"

namespace ziz {

namespace {

// What the names of a reply's members don't tell, and what changes by it.

template <class Response>
UserFollowData NewFollowData(Records<UserFollow> const& players, Response const& reply)
{
    UserFollowData list;
    list.followUserList.Take(players);
    list.followCharacterList.Take(reply.userCharacterData);
    list.followZurList.Take(reply.userZurData);
    list.followWeaponList.Take(reply.userWeaponData);
    list.received = DateTime::Now();
    return list;
}

PlayerPart MergeRest(UserData& user, FRIEND_INFO_RES const& reply)
{
    user.userFollowData = NewFollowData(reply.userFollow, reply);
    user.userFollowerData = NewFollowData(reply.userFollower, reply);
    for (auto const& follower : user.userFollowerData.followUserList.data)
        follower->bFollower = true;
    return PlayerPart::Friends;
}

PlayerPart MergeRest(UserData& user, FRIEND_RANDOM_RES const& reply)
{
    user.userFollowCandidatesData = NewFollowData(reply.friend_, reply);
    user.userFollowQuestData = user.userFollowCandidatesData;
    user.userFollowQuestData.random15();
    return PlayerPart::Friends;
}

/// Both shops name the time in the same way. None is the next game day.
PlayerPart MergeRest(UserData& user, SHOP_MONEY_INFO_RES const& reply)
{
    auto const told = reply.nextRefreshTime.Date();
    user.shopLineup.nextMoneyRefresh = told == DateTime() ? DailyNextTime(ServerClock::NetworkDate()) : told;
    return PlayerPart::Shops;
}

PlayerPart MergeRest(UserData& user, SHOP_POINT_INFO_RES const& reply)
{
    user.shopLineup.nextPointRefresh = reply.nextRefreshTime;
    return PlayerPart::Shops;
}

PlayerPart MergeRest(UserData& user, QUEST_BGINFO_RES const& reply)
{
    user.backgroundRepeat = reply;
    auto* runtime = RuntimeData::Instance();
    if (runtime)
        runtime->backgroundRepeatData.Take(reply);
    if (reply.battleState == 0)
        return PlayerPart::Quests;
    bool const isEvent = reply.questKind == int(QuestKind::Event);
    if (runtime && isEvent)
        runtime->candidateEventId = OrDefault(Master::EventQuestStageMaster::GetById(reply.questStageId)).eventId;
    auto const quest = LocalDataModel::Get<LocalData::UserIngameData>();
    quest->RememberLast({isEvent ? QuestType::Event : QuestType::Main, reply.questStageId});
    quest->Save();
    return PlayerPart::Quests;
}

}

template <class Response>
Task<Result> SyncApi::Fetch(std::string path, unsigned flags)
{
    auto reply = co_await Send<Response>(std::move(path), flags);
    if constexpr (requires(UserData& user) { MergeRest(user, *reply.content); })
        if (auto* user = UserData::Instance(); reply && user)
            PlayerChanges::Instance().onChanged.Send({MergeRest(*user, *reply.content)});
    co_return reply.result;
}

Task<Result> SyncApi::UserInfo()
{
    auto result = co_await Fetch<USER_INFO_RES>("user/info");
    auto const* reply = result.Content<USER_INFO_RES>();
    if (reply && reply->userStatusData)
    {
        auto const& status = *reply->userStatusData;
        account.name = status.playerName;
        RememberLinks(status);
    }
    co_return result;
}

Task<Result> SyncApi::ItemInfo() { return Fetch<ITEM_INFO_RES>("item/info"); }
Task<Result> SyncApi::CharacterInfo() { return Fetch<CHARACTER_INFO_RES>("character/info"); }
Task<Result> SyncApi::ZurInfo() { return Fetch<ZUR_INFO_RES>("zur/info"); }
Task<Result> SyncApi::WeaponInfo() { return Fetch<WEAPON_INFO_RES>("weapon/info"); }
Task<Result> SyncApi::OrganizeInfo() { return Fetch<ORGANIZE_INFO_RES>("organize/info"); }
Task<Result> SyncApi::DictionaryInfo() { return Fetch<DICT_INFO_RES>("dict/info"); }
Task<Result> SyncApi::FriendInfo() { return Fetch<FRIEND_INFO_RES>("friend/info"); }
Task<Result> SyncApi::QuestInfo() { return Fetch<QUEST_INFO_RES>("quest/info"); }
Task<Result> SyncApi::MailInfo() { return Fetch<MAIL_INFO_RES>("mail/info"); }
Task<Result> SyncApi::ExpeditionInfo() { return Fetch<EXPEDITION_INFO_RES>("expedition/info"); }
Task<Result> SyncApi::EventInfo() { return Fetch<EVENT_INFO_RES>("event/info"); }
Task<Result> SyncApi::EventQuestInfo() { return Fetch<EVENT_QUEST_INFO_RES>("event/quest/info"); }
Task<Result> SyncApi::MissionInfo() { return Fetch<MISSION_INFO_RES>("mission/info"); }
Task<Result> SyncApi::ShopBillingInfo() { return Fetch<SHOP_BILLING_INFO_RES>("shop/billing/info"); }
Task<Result> SyncApi::ShopPackInfo() { return Fetch<SHOP_PACK_INFO_RES>("shop/pack/info"); }
Task<Result> SyncApi::ShopMoneyInfo() { return Fetch<SHOP_MONEY_INFO_RES>("shop/money/info"); }
Task<Result> SyncApi::ShopSubscriptionInfo() { return Fetch<SHOP_SUBSCRIPTION_INFO_RES>("shop/subscription/info"); }
Task<Result> SyncApi::ShopUtilityInfo() { return Fetch<SHOP_UTILITY_INFO_RES>("shop/utility/info"); }
Task<Result> SyncApi::ShopPointInfo() { return Fetch<SHOP_POINT_INFO_RES>("shop/point/info"); }
Task<Result> SyncApi::GetAdvertise() { return Fetch<ADVERTISE_INFO_RES>("info/advertise"); }
Task<Result> SyncApi::QuestBgInfo() { return Fetch<QUEST_BGINFO_RES>("quest/bgInfo"); }

Task<Result> SyncApi::FriendRandom()
{
    auto* user = UserData::Instance();
    if (user && DateTime::Now() - user->userFollowCandidatesData.received < std::chrono::minutes(15))
        co_return Result();
    co_return co_await Fetch<FRIEND_RANDOM_RES>("friend/random");
}

Task<Result> SyncApi::UpdateExpiredExchangePoints()
{
    auto reply = co_await Post<NO_CONTENT>("exchange/expired");
    co_return reply.result;
}

Task<> SyncApi::UpdateHome(unsigned flags)
{
    auto missions = Fetch<MISSION_INFO_RES>("mission/info", flags);
    auto friends = Fetch<FRIEND_INFO_RES>("friend/info", flags);
    auto mails = Fetch<MAIL_INFO_RES>("mail/info", flags);
    auto expeditions = Fetch<EXPEDITION_INFO_RES>("expedition/info", flags);
    co_await missions;
    co_await friends;
    co_await mails;
    co_await expeditions;
}

Task<bool> SyncApi::UpdateDay()
{
    auto const status = co_await Fetch<USER_INFO_RES>("user/info", InBackground);
    auto const quests = co_await Fetch<QUEST_INFO_RES>("quest/info", InBackground);
    auto const events = co_await Fetch<EVENT_INFO_RES>("event/info", InBackground);
    auto const stages = co_await Fetch<EVENT_QUEST_INFO_RES>("event/quest/info", InBackground);
    auto const missions = co_await Fetch<MISSION_INFO_RES>("mission/info", InBackground);
    co_return status && quests && events && stages && missions;
}

Task<Result> SyncApi::UpdateUserData()
{
    static constexpr Task<Result> (SyncApi::*steps[])() = {
        &SyncApi::UserInfo,          &SyncApi::ItemInfo,           &SyncApi::CharacterInfo,        &SyncApi::ZurInfo,
        &SyncApi::WeaponInfo,        &SyncApi::OrganizeInfo,       &SyncApi::DictionaryInfo,       &SyncApi::FriendInfo,
        &SyncApi::FriendRandom,      &SyncApi::QuestInfo,          &SyncApi::MailInfo,             &SyncApi::ExpeditionInfo,
        &SyncApi::EventInfo,         &SyncApi::EventQuestInfo,     &SyncApi::MissionInfo,          &SyncApi::ShopBillingInfo,
        &SyncApi::ShopPackInfo,      &SyncApi::ShopMoneyInfo,      &SyncApi::ShopSubscriptionInfo, &SyncApi::ShopUtilityInfo,
        &SyncApi::ShopPointInfo,     &SyncApi::GetAdvertise,       &SyncApi::QuestBgInfo,          &SyncApi::UpdateExpiredExchangePoints,
    };
    for (auto step : steps)
        co_await (this->*step)();
    co_await Tutorial::UserUpdate();
    co_return Result();
}

}
