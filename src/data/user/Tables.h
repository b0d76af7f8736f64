// The player's tables and what makes two of their records the same one. A table with more to say is a class below.
#pragma once

#include "data/user/GachaRecords.h"
#include "data/user/GrowthRecords.h"
#include "data/user/ItemRecords.h"
#include "data/user/QuestRecords.h"
#include "data/user/RecordTable.h"
#include "data/user/RewardRecords.h"
#include "data/user/ShopRecords.h"
#include "data/user/SocialRecords.h"
#include "data/user/SquadRecords.h"

namespace data::user {

using UserCharacterData = RecordTable<UserCharacter>;
using UserCharacterProfileData = RecordTable<UserCharacterProfile>;
using UserCharacterRankupData = RecordTable<UserCharacterRankup>;
using UserOrganizeData = RecordTable<UserOrganize>;
using UserOrganizeNameData = RecordTable<UserOrganizeName, &UserOrganizeName::organizeNumber>;

using UserMailData = RecordTable<UserMail>;
using UserMissionData = RecordTable<UserMission, &UserMission::missionId>;
using UserLoginBonusData = RecordTable<UserLoginBonus>;
using UserSlotLoginBonusResultData = RecordTable<UserSlotLoginBonusResult>;

using UserQuestChapterData = RecordTable<UserQuestChapter, &UserQuestChapter::chapterId>;
using UserQuestStageData = RecordTable<UserQuestStage, &UserQuestStage::stageId>;
using UserMaterialQuestData = RecordTable<UserMaterialQuest, &UserMaterialQuest::questId>;
using UserHiveData = RecordTable<UserHive, &UserHive::hiveId>;
using UserStoryData = RecordTable<UserStory, &UserStory::storyId>;
using UserEventPointData = RecordTable<UserEventPoint, &UserEventPoint::eventPointId>;
using UserEventQuestStatusData = RecordTable<UserEventQuestStatus, &UserEventQuestStatus::eventId>;
using UserEventQuestChapterData = RecordTable<UserEventQuestChapter, &UserEventQuestChapter::chapterId>;
using UserEventQuestStageData = RecordTable<UserEventQuestStage, &UserEventQuestStage::stageId>;
using UserEventShopPurchaseData = RecordTable<UserEventShopPurchase, &UserEventShopPurchase::eventShopItemId>;

using UserGachaExchangeData = RecordTable<UserGachaExchange, &UserGachaExchange::exchangeId>;
using UserGachaExchangePointsData = RecordTable<UserGachaExchangePoints, &UserGachaExchangePoints::gachaId>;
using UserShopBillingData = RecordTable<UserShopBilling, &UserShopBilling::billingItemId>;
using UserShopPackData = RecordTable<UserShopPack, &UserShopPack::packProductId>;
using UserShopSubscriptionData = RecordTable<UserShopSubscription, &UserShopSubscription::productId>;
using UserShopPointPurchaseData = RecordTable<UserShopPointPurchase, &UserShopPointPurchase::productId>;

/// A record of which screens hold on to what they show: a reply changes it in place.
struct UserShopDiaPresentData : RecordTable<UserShopDiaPresent, &UserShopDiaPresent::presentId>
{
    void apend(Pointer const& present);
};

struct UserShopMoneyData : RecordTable<UserShopMoney, &UserShopMoney::productId>
{
    /// False for a record of no product, which isn't kept.
    bool apend(Pointer product);
};

struct UserShopUtilityData : RecordTable<UserShopUtility>
{
    void apend(Pointer const& product);
};

struct UserZurData : RecordTable<UserZur>
{
    /// The latest that the player got of this kind; null if he has none.
    Pointer getByNew(int zurId) const;
    /// Takes these weapons from the ZURs that carry them.
    void removeWeapons(std::span<int64_t const> userWeaponIds);
};

struct UserWeaponData : RecordTable<UserWeapon>
{
    Pointer getByNew(int weaponId) const;
};

struct UserItemData : RecordTable<UserItem, &UserItem::itemId>
{
    void addItem(int itemId, int amount) { GetOrAdd(itemId)->amount += amount; }
};

struct UserItemExpireData : RecordTable<UserItemExpire>
{
    /// What is left of an item, the first to expire first.
    Records<UserItemExpire> getItems(int itemId) const;
};

struct UserLoginBonusRewardData : RecordTable<UserLoginBonusReward>
{
    /// The last day that the player reached; before the first, the day on which he can begin.
    int GetMaxDay(int loginBonusId) const;
};

struct UserEventQuestData : RecordTable<UserEventQuest, &UserEventQuest::eventId>
{
    std::vector<int> getClearedStageIds(int eventId) const;
};

/// Lists every expedition in the order of their ids, whether the player can go there yet or not.
struct UserExpeditionData : RecordTable<UserExpedition, &UserExpedition::expeditionId>
{
    void Take(Records<UserExpedition> const& expeditions);
    /// Screens go on showing the record: it is changed in place.
    void apend(Pointer const& expedition);
};

struct UserDictionaryData : RecordTable<UserDictionary, &UserDictionary::masterId>
{
    /// Number the entries as the encyclopedia does.
    void intiZur();
    void intiWeapon();
};

/// What the shops offer now: ids of master rows.
struct ShopLineup
{
    std::vector<int> billingItem;
    std::vector<int> packProduct, packProductItem;
    std::vector<int> subscriptionProduct;
    std::vector<int> pointShopProduct;
    std::vector<int> moneyProduct;
    std::vector<int> utilityProduct;
    ServerDate nextPointRefresh;  ///< none: with the next game day
    DateTime nextMoneyRefresh;    ///< the goods for money are others then
};

/// A list of other players with the units that they lend.
struct UserFollowData
{
    static constexpr int MutualStaminaReduceAmount = 5;  ///< what a friend's unit saves if both follow each other

    RecordTable<UserFollow, &UserFollow::userId> followUserList;
    UserCharacterData followCharacterList;
    UserZurData followZurList;
    UserWeaponData followWeaponList;
    DateTime received;  ///< by the device's clock; none before the first answer

    /// Leaves 15 of the players, drawn at random.
    void random15();
};

}
