// Everything that the game server has told of the player since his login. Each login begins with a new one.
#pragma once

#include "data/user/Tables.h"
#include "framework/GameSingleton.h"

namespace ziz {

/// Never keep it over a wait: ask for `Instance()` again.
class UserData : public Singleton<UserData>
{
public:
    UserData();

    std::shared_ptr<data::user::UserStatus> userStatus = std::make_shared<data::user::UserStatus>();

    UserCharacterData userCharacterData;
    UserCharacterProfileData userCharacterProfileData;
    UserCharacterRankupData userCharacterRankupData;
    UserZurData userZurData;
    UserWeaponData userWeaponData;
    UserOrganizeData userOrganizeData;
    UserOrganizeNameData userOrganizeSetNameData;

    UserItemData userItemData;
    UserItemExpireData userItemExpireData;
    UserMailData userMailData;
    UserMissionData userMissionData;
    UserLoginBonusData userLoginBonusData;
    UserLoginBonusRewardData userLoginBonusRewardData;
    UserSlotLoginBonusResultData userSlotLoginBonusResultData;

    std::shared_ptr<UserQuestStatus> userQuestStatus = std::make_shared<UserQuestStatus>();
    UserQuestChapterData userQuestChapterData;
    UserQuestStageData userQuestStageData;
    UserQuestStageData userTicketQuestStageData;
    UserQuestStageData userMaterialQuestStageData;
    UserMaterialQuestData userMaterialQuestData;
    UserHiveData userHiveData;
    UserBackgroundRepeat backgroundRepeat;
    UserStoryData userStoryData;

    std::vector<int> currentEvents, currentEventShops;  ///< open now, both by the ids of events
    UserEventPointData userEventPointData;
    UserEventQuestStatusData userEventQuestStatus;
    UserEventQuestData userEventQuestData;
    UserEventQuestChapterData userEventQuestChapterData;
    UserEventQuestStageData userEventQuestStageData;
    UserEventShopPurchaseData userEventShopPurchaseData;
    std::vector<int> userEventStoryId = {0};

    UserFollowData userFollowData;
    UserFollowData userFollowerData;
    UserFollowData userFollowCandidatesData;
    UserFollowData userFollowQuestData;  ///< who lends a unit for the next sortie
    UserFollowData userFollowFoundData;  ///< by the last search
    UserExpeditionData userExpeditionData;

    UserDictionaryData userCharacterDictionaryData;
    UserDictionaryData userZurDictionaryData;
    UserDictionaryData userWeaponDictionaryData;
    UserDictionaryData userExtendedWeaponDictionaryData;

    UserGachaExchangeData userGachaExchangeData;
    UserGachaExchangePointsData userGachaExchangePoints;
    ShopLineup shopLineup;
    UserShopBillingData userShopBillingData;
    UserShopPackData userShopPackData;
    UserShopSubscriptionData userShopSubscriptionData;
    UserShopPointPurchaseData userShopPointPurchaseData;
    UserShopUtilityData userShopUtilityData;
    UserShopMoneyData userShopMoneyData;
    UserShopDiaPresentData userShopDiaPresentData;

    std::vector<int> advertiseIds;  ///< the adverts that run now

    /// Among the player's own and those that others lend him. Null for 0 and if there is none.
    std::shared_ptr<UserFollow> GetFollow(int64_t userId) const;
    std::shared_ptr<UserCharacter> GetCharacter(int64_t userCharacterId) const;
    std::shared_ptr<UserZur> GetZur(int64_t userZurId) const;
    std::shared_ptr<UserWeapon> GetWeapon(int64_t userWeaponId) const;

    /// Whether another player's unit was lent to this one.
    template <class Record>
    bool IsLending(Record const& record) const { return record.userId != userStatus->id; }

private:
    template <class Table>
    typename Table::Pointer Find(int64_t id, Table const& own, Table UserFollowData::*lent) const;
};

}
