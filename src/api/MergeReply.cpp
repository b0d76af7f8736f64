#include "api/MergeReply.h"

#include "data/runtime/RuntimeData.h"
#include "data/system/TutorialManager.h"
#include "utility/Sequences.h"

namespace ziz {

namespace {

/// A list of records goes into a table, a single one too.
template <class Table> requires requires { typename Table::Record; }
void Put(Table& table, Type const& type, void const* value, Lists lists)
{
    using Record = typename Table::Record;
    if (&type == &TypeOf<std::shared_ptr<Record>>)
        return void(table.apend(*static_cast<std::shared_ptr<Record> const*>(value)));
    if (&type == &TypeOf<Record>)
        return void(table.apend(std::make_shared<Record>(*static_cast<Record const*>(value))));
    if (&type != &TypeOf<Records<Record>>)
        throw std::logic_error("a reply has a member of a known name but of another type");

    auto const& records = *static_cast<Records<Record> const*>(value);
    if (lists == Lists::Whole)
        return table.Take(records);
    for (auto const& record : records)
        table.apend(record);
}

template <class Record>
void Put(std::shared_ptr<Record>& place, Type const& type, void const* value, Lists)
{
    if (&type == &TypeOf<Record>)
        place = std::make_shared<Record>(*static_cast<Record const*>(value));
    else if (auto const& record = *static_cast<std::shared_ptr<Record> const*>(value))
        place = record;
}

void Put(std::vector<int>& place, Type const&, void const* value, Lists)
{
    place = *static_cast<std::vector<int> const*>(value);
}

struct Place
{
    std::string_view member;
    PlayerPart part;
    void (*put)(UserData& user, Type const& type, void const* value, Lists lists);
};

/// `place` is a member of UserData, or of its `shopLineup`.
template <auto place>
constexpr Place In(std::string_view member, PlayerPart part)
{
    return {member, part, [](UserData& user, Type const& type, void const* value, Lists lists) {
                if constexpr (requires { user.*place; })
                    Put(user.*place, type, value, lists);
                else
                    Put(user.shopLineup.*place, type, value, lists);
            }};
}

using enum PlayerPart;

constexpr Place places[] = {
    In<&UserData::advertiseIds>("advertiseIds", Adverts),
    In<&ShopLineup::billingItem>("billingItem", Shops),
    In<&UserData::currentEvents>("currentEvents", Events),
    In<&UserData::currentEventShops>("currentShops", Events),
    In<&UserData::userExpeditionData>("expeditions", Expeditions),
    In<&UserData::userMissionData>("mission", Missions),
    In<&ShopLineup::moneyProduct>("moneyProduct", Shops),
    In<&ShopLineup::packProduct>("packProduct", Shops),
    In<&ShopLineup::packProductItem>("packProductItem", Shops),
    In<&ShopLineup::pointShopProduct>("pointShopProduct", Shops),
    In<&ShopLineup::subscriptionProduct>("subscriptionProduct", Shops),
    In<&UserData::userCharacterData>("userCharacterData", Characters),
    In<&UserData::userCharacterProfileData>("userCharacterProfile", Characters),
    In<&UserData::userCharacterDictionaryData>("userDictCharacter", Encyclopedia),
    In<&UserData::userExtendedWeaponDictionaryData>("userDictExtendedWeapon", Encyclopedia),
    {"userDictUniqueExtendedWeapon", Encyclopedia,
     [](UserData& user, Type const& type, void const* value, Lists) {
         Put(user.userExtendedWeaponDictionaryData, type, value, Lists::Changed);  // beside the others
     }},
    In<&UserData::userWeaponDictionaryData>("userDictWeapon", Encyclopedia),
    In<&UserData::userZurDictionaryData>("userDictZur", Encyclopedia),
    In<&UserData::userEventPointData>("userEventPoints", Events),
    In<&UserData::userEventQuestChapterData>("userEventQuestChapter", Quests),
    In<&UserData::userEventQuestStageData>("userEventQuestStage", Quests),
    In<&UserData::userEventQuestStatus>("userEventQuestStatus", Events),
    In<&UserData::userEventQuestStatus>("userEventQuestStatuses", Events),
    In<&UserData::userEventQuestData>("userEventQuests", Events),
    In<&UserData::userGachaExchangePoints>("userGachaExchangePointData", Gachas),
    In<&UserData::userGachaExchangeData>("userGachaExchangeTimes", Gachas),
    In<&UserData::userHiveData>("userHive", Quests),
    In<&UserData::userItemData>("userItemData", Items),
    In<&UserData::userItemExpireData>("userItemExpireData", Items),
    In<&UserData::userMailData>("userMailData", Mails),
    In<&UserData::userMaterialQuestData>("userMaterialQuest", Quests),
    In<&UserData::userMaterialQuestStageData>("userMaterialQuestStage", Quests),
    In<&UserData::userOrganizeData>("userOrganizeData", Squads),
    In<&UserData::userOrganizeSetNameData>("userOrganizeNameData", Squads),
    In<&UserData::userShopPointPurchaseData>("userPointShopPurchase", Shops),
    In<&UserData::userQuestChapterData>("userQuestChapter", Quests),
    In<&UserData::userQuestStageData>("userQuestStage", Quests),
    In<&UserData::userQuestStatus>("userQuestStatus", Quests),
    In<&UserData::userShopBillingData>("userShopBilling", Shops),
    In<&UserData::userShopDiaPresentData>("userShopDiaPresent", Shops),
    In<&UserData::userEventShopPurchaseData>("userShopItems", Events),
    In<&UserData::userShopMoneyData>("userShopMoney", Shops),
    In<&UserData::userShopPackData>("userShopPack", Shops),
    In<&UserData::userEventPointData>("userShopPoints", Events),
    In<&UserData::userShopSubscriptionData>("userShopSubscription", Shops),
    In<&UserData::userShopUtilityData>("userShopUtility", Shops),
    In<&UserData::userStatus>("userStatusData", Status),
    In<&UserData::userTicketQuestStageData>("userTicketQuestStage", Quests),
    In<&UserData::userWeaponData>("userWeaponData", Weapons),
    In<&UserData::userZurData>("userZurData", Zurs),
    In<&ShopLineup::utilityProduct>("utilityProduct", Shops),
};

/// Until the tutorial comes to the squads, the player is to see neither squads nor armed ZURs but those that he has made himself.
void HideUnformed(UserData& user)
{
    if (TutorialManager::Instance().IsOrganized())
        return;
    for (auto const& zur : user.userZurData.data)
        zur->userWeaponId = 0;
    for (auto const& place : user.userOrganizeData.data)
        place->userCharacterId = place->supportUserCharacterId = place->userZurId = 0;
}

/// Where a reply brings changes, nothing means that nothing has changed.
bool IsNothing(Type const& type, void* value)
{
    return (type.list && type.list->size(value) == 0) || (type.optional && !type.optional->get(value));
}

}

void MergeReply(UserData& user, Type const& type, void const* reply, Lists lists)
{
    PlayerParts changed;
    for (auto const& field : type.fields())
        if (auto const* place = FirstWith(places, field.name, &Place::member))
        {
            auto const* value = static_cast<char const*>(reply) + field.offset;
            if (lists == Lists::Changed && IsNothing(*field.type, const_cast<char*>(value)))
                continue;
            place->put(user, *field.type, value, lists);
            changed.Add(place->part);
        }
    if (changed.IsEmpty())
        return;

    if (lists == Lists::Whole && (changed.Has(Zurs) || changed.Has(Squads)))
        HideUnformed(user);
    if (changed.Has(Encyclopedia))
    {
        user.userZurDictionaryData.intiZur();
        user.userWeaponDictionaryData.intiWeapon();
    }
    if (auto* runtime = RuntimeData::Instance())
        runtime->Rebuild(changed);
    PlayerChanges::Instance().onChanged.Send(changed);
}

}
