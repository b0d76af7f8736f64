#include "server/Changes.h"

namespace server {

namespace {

bool IsEqual(Type const& type, void const* a, void const* b);

bool HasEqualElements(Type const& type, void* a, void* b)
{
    auto const size = type.list->size(a);
    if (size != type.list->size(b))
        return false;
    for (size_t i = 0; i < size; ++i)
        if (!IsEqual(*type.element, type.list->at(a, i), type.list->at(b, i)))
            return false;
    return true;
}

/// Of the kinds that records of players have.
bool IsEqual(Type const& type, void const* a, void const* b)
{
    switch (type.kind)
    {
    case Kind::Text: return *static_cast<std::string const*>(a) == *static_cast<std::string const*>(b);
    case Kind::List: return HasEqualElements(type, const_cast<void*>(a), const_cast<void*>(b));
    case Kind::Record:
        return std::ranges::all_of(type.fields(), [&](Field const& field) {
            return IsEqual(*field.type, static_cast<char const*>(a) + field.offset, static_cast<char const*>(b) + field.offset);
        });
    default: return std::memcmp(a, b, type.size) == 0;
    }
}

/// Both lists have their common records in the same order.
template <class Record, auto key>
void Compare(RecordTable<Record, key> const& before, RecordTable<Record, key> const& after, Records<Record>& changes)
{
    auto old = before.data.begin();
    for (auto const& record : after.data)
    {
        auto const same = std::find_if(old, before.data.end(), [&](auto const& each) { return each.get()->*key == record.get()->*key; });
        if (same != before.data.end())
            old = same + 1;
        if (same == before.data.end() || !IsEqual(TypeOf<Record>, same->get(), record.get()))
            changes.push_back(record);
    }
}

}

void FindChanges(PlayerData const& before, PlayerData const& after, ChangedRecords& changes)
{
    if (!IsEqual(TypeOf<UserStatus>, &before.userStatus, &after.userStatus))
        changes.userStatusData = std::make_shared<UserStatus>(after.userStatus);
    Compare(before.userItemData, after.userItemData, changes.userItemData);
    Compare(before.userItemExpireData, after.userItemExpireData, changes.userItemExpireData);
    Compare(before.userCharacterData, after.userCharacterData, changes.userCharacterData);
    Compare(before.userZurData, after.userZurData, changes.userZurData);
    Compare(before.userWeaponData, after.userWeaponData, changes.userWeaponData);
    Compare(before.characterDictionary, after.characterDictionary, changes.userDictCharacter);
    Compare(before.zurDictionary, after.zurDictionary, changes.userDictZur);
    Compare(before.weaponDictionary, after.weaponDictionary, changes.userDictWeapon);
    Compare(before.extendedWeaponDictionary, after.extendedWeaponDictionary, changes.userDictExtendedWeapon);
    Compare(before.userMailData, after.userMailData, changes.userMailData);
    Compare(before.userMissionData, after.userMissionData, changes.mission);
    Compare(before.userEventPointData, after.userEventPointData, changes.userEventPoints);
    if (!IsEqual(TypeOf<UserQuestStatus>, &before.userQuestStatus, &after.userQuestStatus))
        changes.userQuestStatus = std::make_shared<UserQuestStatus>(after.userQuestStatus);
    Compare(before.userQuestChapterData, after.userQuestChapterData, changes.userQuestChapter);
    Compare(before.userQuestStageData, after.userQuestStageData, changes.userQuestStage);
    Compare(before.userTicketQuestStageData, after.userTicketQuestStageData, changes.userTicketQuestStage);
    Compare(before.userMaterialQuestStageData, after.userMaterialQuestStageData, changes.userMaterialQuestStage);
    Compare(before.userMaterialQuestData, after.userMaterialQuestData, changes.userMaterialQuest);
    Compare(before.userHiveData, after.userHiveData, changes.userHive);
    Compare(before.userEventQuestData, after.userEventQuestData, changes.userEventQuests);
    Compare(before.userEventQuestStatus, after.userEventQuestStatus, changes.userEventQuestStatuses);
    Compare(before.userOrganizeData, after.userOrganizeData, changes.userOrganizeData);
    Compare(before.gachaPoints, after.gachaPoints, changes.userGachaExchangePointData);
    Compare(before.gachaExchanges, after.gachaExchanges, changes.userGachaExchangeTimes);
    Compare(before.userShopBillingData, after.userShopBillingData, changes.userShopBilling);
    Compare(before.userShopPackData, after.userShopPackData, changes.userShopPack);
    Compare(before.userShopSubscriptionData, after.userShopSubscriptionData, changes.userShopSubscription);
    Compare(before.userShopPointPurchaseData, after.userShopPointPurchaseData, changes.userPointShopPurchase);
    Compare(before.userShopMoneyData, after.userShopMoneyData, changes.userShopMoney);
    Compare(before.userShopUtilityData, after.userShopUtilityData, changes.userShopUtility);
    Compare(before.userShopDiaPresentData, after.userShopDiaPresentData, changes.userShopDiaPresent);
    Compare(before.eventShopPurchases, after.eventShopPurchases, changes.userShopItems);
}

}
