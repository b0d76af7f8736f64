#include "server/StoredPlayer.h"

#include "platform/Json.h"
#include "platform/Log.h"
#include "server/Refusal.h"
#include "utility/Text.h"

namespace server {

namespace {

constexpr std::pair<std::string_view, std::string_view> formerNames[] = {
    {"userStatus", "userStatusData"},
    {"characterDictionary", "userDictCharacter"},
    {"zurDictionary", "userDictZur"},
    {"weaponDictionary", "userDictWeapon"},
    {"extendedWeaponDictionary", "userDictExtendedWeapon"},
    {"userQuestChapterData", "userQuestChapter"},
    {"userQuestStageData", "userQuestStage"},
    {"userTicketQuestStageData", "userTicketQuestStage"},
    {"userMaterialQuestData", "userMaterialQuest"},
    {"userMaterialQuestStageData", "userMaterialQuestStage"},
    {"userHiveData", "userHive"},
    {"userEventPointData", "userEventPoints"},
    {"userEventQuestStatus", "userEventQuestStatuses"},
    {"userEventQuestData", "userEventQuests"},
    {"eventShopPurchases", "userShopItems"},
    {"userMissionData", "mission"},
    {"gachaPoints", "userGachaExchangePointData"},
    {"gachaExchanges", "userGachaExchangeTimes"},
    {"userShopBillingData", "userShopBilling"},
    {"userShopDiaPresentData", "userShopDiaPresent"},
    {"userShopPackData", "userShopPack"},
    {"userShopMoneyData", "userShopMoney"},
    {"userShopSubscriptionData", "userShopSubscription"},
    {"userShopUtilityData", "userShopUtility"},
    {"userShopPointPurchaseData", "userPointShopPurchase"},
};

/// How a member begins. No text of a player's looks like it: there, quotation marks are escaped.
std::string Key(std::string_view name) { return fmt::format("\"{}\":", name); }

}

PlayerData ReadPlayer(std::string stored)
try
{
    if (stored.find(Key(formerNames[0].first)) != std::string::npos)
        for (auto const& [former, name] : formerNames)
            stored = Extensions::Replace(stored, Key(former), Key(name));
    return FromJson<PlayerData>(stored);
}
catch (std::exception const& error)
{
    LogError("A player's record can't be read: {}", error.what());
    throw Refusal(Code::UnreadablePlayer, "this player's record can't be read");
}

}
