// Asks the server for the player's records and puts them in place. After a login, for all of them.
#pragma once

#include "api/AccountApi.h"
#include "api/RecordsApi.h"

namespace ziz {

class SyncApi : public virtual AccountApi, public virtual RecordsApi
{
public:
    /// Everything, in the order in which the records build on each other. An operation that the server refuses
    /// leaves its records as they are; only one that takes the player elsewhere ends the whole.
    Task<Result> UpdateUserData();

    Task<Result> UserInfo();
    Task<Result> ItemInfo();
    Task<Result> CharacterInfo();
    Task<Result> ZurInfo();
    Task<Result> WeaponInfo();
    Task<Result> OrganizeInfo();
    Task<Result> DictionaryInfo();
    Task<Result> FriendInfo();
    /// Asks at most every 15 minutes.
    Task<Result> FriendRandom();
    Task<Result> QuestInfo();
    Task<Result> MailInfo();
    Task<Result> ExpeditionInfo();
    Task<Result> EventInfo();
    Task<Result> EventQuestInfo();
    Task<Result> MissionInfo();
    Task<Result> ShopBillingInfo();
    Task<Result> ShopPackInfo();
    Task<Result> ShopMoneyInfo();
    Task<Result> ShopSubscriptionInfo();
    Task<Result> ShopUtilityInfo();
    Task<Result> ShopPointInfo();
    Task<Result> GetAdvertise();
    Task<Result> QuestBgInfo();

    /// What others and the time have changed while the player was elsewhere.
    Task<> UpdateHome(unsigned flags = Usual);

    /// What begins anew with a game day, also in the background. False if it couldn't be had.
    Task<bool> UpdateDay();

    /// Lets the server drop the exchange points whose time is over.
    Task<Result> UpdateExpiredExchangePoints();

private:
    template <class Response>
    Task<Result> Fetch(std::string path, unsigned flags = Usual);
};

}
