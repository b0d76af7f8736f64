#include "api/SyncApi.h"

#include "api/ProtocolRecords.h"
#include "api/SyncRecords.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/TutorialManager.h"

namespace ziz {

namespace {

/// The model may not be built yet: the records come first.
void Rebuild(void (RuntimeData::*step)())
{
    if (auto* runtime = RuntimeData::Instance())
        (runtime->*step)();
}

void Merge(UserData& user, USER_INFO_RES const& reply)
{
    if (!reply.userStatusData)
        return;
    user.userStatus = reply.userStatusData;
    Rebuild(&RuntimeData::UserStatusInitialize);
}

void Merge(UserData& user, ITEM_INFO_RES const& reply)
{
    user.userItemData.Take(reply.userItemData);
    user.userItemExpireData.Take(reply.userItemExpireData);
    Rebuild(&RuntimeData::ItemInitialize);
}

void Merge(UserData& user, CHARACTER_INFO_RES const& reply)
{
    user.userCharacterData.Take(reply.userCharacterData);
    user.userCharacterProfileData.Take(reply.userCharacterProfile);
    Rebuild(&RuntimeData::CharacterInitialize);
}

/// Until the tutorial comes to the squads, the player is to see neither squads nor armed ZURs.
void Merge(UserData& user, ZUR_INFO_RES const& reply)
{
    user.userZurData.Take(reply.userZurData);
    if (!TutorialManager::Instance().IsOrganized())
        for (auto const& zur : user.userZurData.data)
            zur->userWeaponId = 0;
    Rebuild(&RuntimeData::ZURInitialize);
}

void Merge(UserData& user, WEAPON_INFO_RES const& reply)
{
    user.userWeaponData.Take(reply.userWeaponData);
    Rebuild(&RuntimeData::WeaponInitialize);
}

void Merge(UserData& user, ORGANIZE_INFO_RES const& reply)
{
    user.userOrganizeSetNameData.Take(reply.userOrganizeNameData);
    user.userOrganizeData.Take(reply.userOrganizeData);
    if (!TutorialManager::Instance().IsOrganized())
        for (auto const& place : user.userOrganizeData.data)
            place->userCharacterId = place->supportUserCharacterId = place->userZurId = 0;
}

void Merge(UserData& user, DICT_INFO_RES const& reply)
{
    user.userCharacterDictionaryData.Take(reply.userDictCharacter);
    user.userZurDictionaryData.Take(reply.userDictZur);
    user.userZurDictionaryData.intiZur();
    user.userWeaponDictionaryData.Take(reply.userDictWeapon);
    user.userWeaponDictionaryData.intiWeapon();

    auto extended = reply.userDictExtendedWeapon;
    std::ranges::copy(reply.userDictUniqueExtendedWeapon, std::back_inserter(extended));
    user.userExtendedWeaponDictionaryData.Take(std::move(extended));
}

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

void Merge(UserData& user, FRIEND_INFO_RES const& reply)
{
    user.userFollowData = NewFollowData(reply.userFollow, reply);
    user.userFollowerData = NewFollowData(reply.userFollower, reply);
    for (auto const& follower : user.userFollowerData.followUserList.data)
        follower->bFollower = true;
}

void Merge(UserData& user, FRIEND_RANDOM_RES const& reply)
{
    user.userFollowCandidatesData = NewFollowData(reply.friend_, reply);
    user.userFollowQuestData = user.userFollowCandidatesData;
    user.userFollowQuestData.random15();
}

void Merge(UserData& user, QUEST_INFO_RES const& reply)
{
    if (reply.userQuestStatus)
        user.userQuestStatus = reply.userQuestStatus;
    user.userQuestChapterData.Take(reply.userQuestChapter);
    user.userQuestStageData.Take(reply.userQuestStage);
    user.userEventQuestChapterData.Take(reply.userEventQuestChapter);
    user.userEventQuestStageData.Take(reply.userEventQuestStage);
    user.userMaterialQuestData.Take(reply.userMaterialQuest);
    user.userMaterialQuestStageData.Take(reply.userMaterialQuestStage);
    user.userTicketQuestStageData.Take(reply.userTicketQuestStage);
    user.userHiveData.Take(reply.userHive);
}

void Merge(UserData& user, MAIL_INFO_RES const& reply)
{
    user.userMailData.Take(reply.userMailData);
}

void Merge(UserData& user, EXPEDITION_INFO_RES const& reply)
{
    user.userExpeditionData.Take(reply.expeditions);
}

void Merge(UserData& user, EVENT_INFO_RES const& reply)
{
    user.userEventPointData.Take(reply.userEventPoints);
    user.currentEvents = reply.currentEvents;
    user.currentEventShops = reply.currentShops;
    user.userEventQuestStatus.Take(reply.userEventQuestStatuses);
}

void Merge(UserData& user, EVENT_QUEST_INFO_RES const& reply)
{
    user.userEventQuestData.Take(reply.userEventQuests);
    user.userEventQuestStatus.Take(reply.userEventQuestStatuses);
}

void Merge(UserData& user, MISSION_INFO_RES const& reply)
{
    user.userMissionData.Take(reply.mission);
}

void Merge(UserData& user, SHOP_BILLING_INFO_RES const& reply)
{
    user.shopLineup.billingItem = reply.billingItem;
    user.userShopBillingData.Take(reply.userShopBilling);
    user.userShopDiaPresentData.Take(reply.userShopDiaPresent);
}

void Merge(UserData& user, SHOP_PACK_INFO_RES const& reply)
{
    user.shopLineup.packProduct = reply.packProduct;
    user.shopLineup.packProductItem = reply.packProductItem;
    user.userShopPackData.Take(reply.userShopPack);
}

void Merge(UserData& user, SHOP_MONEY_INFO_RES const& reply)
{
    user.shopLineup.moneyProduct = reply.moneyProduct;
    user.shopLineup.nextMoneyRefresh = reply.nextRefreshTime;
    user.userShopMoneyData.Take(reply.userShopMoney);
}

void Merge(UserData& user, SHOP_SUBSCRIPTION_INFO_RES const& reply)
{
    user.shopLineup.subscriptionProduct = reply.subscriptionProduct;
    user.userShopSubscriptionData.Take(reply.userShopSubscription);
}

void Merge(UserData& user, SHOP_UTILITY_INFO_RES const& reply)
{
    user.shopLineup.utilityProduct = reply.utilityProduct;
    user.userShopUtilityData.Take(reply.userShopUtility);
}

void Merge(UserData& user, SHOP_POINT_INFO_RES const& reply)
{
    user.shopLineup.pointShopProduct = reply.pointShopProduct;
    user.shopLineup.nextPointRefresh = reply.nextRefreshTime;
    user.userShopPointPurchaseData.Take(reply.userPointShopPurchase);
}

void Merge(UserData& user, ADVERTISE_INFO_RES const& reply)
{
    user.advertiseIds = reply.advertiseIds;
}

void Merge(UserData& user, QUEST_BGINFO_RES const& reply)
{
    user.backgroundRepeat = reply;
}

}

/// The records belong to the login in which they were asked for.
template <class Response>
Task<Result> SyncApi::Fetch(std::string path)
{
    Ref<UserData> const user = UserData::Instance();
    auto reply = co_await Post<Response>(path);
    if (user != UserData::Instance())
        co_return Result::Refused(ResultCode::Abandoned, "the player has logged in anew meanwhile");
    if (reply && user)
        Merge(*user, *reply.content);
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
        account.isLinkedApple = status.linkedApple;
        account.isLinkedGoogle = status.linkedGoogle;
        account.isLinkedTwitter = status.linkedTwitter;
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
    auto const* user = UserData::Instance();
    if (user && DateTime::Now() - user->userFollowCandidatesData.received < std::chrono::minutes(15))
        co_return Result();
    co_return co_await Fetch<FRIEND_RANDOM_RES>("friend/random");
}

Task<Result> SyncApi::UpdateExpiredExchangePoints()
{
    auto reply = co_await Post<NO_CONTENT>("exchange/expired");
    co_return reply.result;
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
    {
        auto result = co_await (this->*step)();
        if (result.code == ResultCode::Abandoned)
            co_return result;
    }
    co_return Result();
}

}
