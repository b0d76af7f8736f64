// What a player tells about himself, and his money and stamina.
#include "api/ProfileRecords.h"
#include "api/SyncRecords.h"
#include "data/guide/Money.h"
#include "master/character/Stamina.h"
#include "master/item/Item.h"
#include "master/text/Campaign.h"
#include "server/Offer.h"
#include "server/Wallet.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"

namespace server {

namespace {

USER_INFO_RES Status(PlayerView const& player)
{
    auto const status = std::make_shared<UserStatus>(player.data.userStatusData);
    player.game.follows.Count(player.id, *status);
    return {status};
}

/// The tutorial only goes on.
void ReachTutorialStep(Player& player, int step)
{
    CheckTutorialStep(step);
    player.data.tutorialStep = std::max(player.data.tutorialStep, step);
}

NO_CONTENT UpdateTutorial(Player& player, USER_TUTORIAL_UPDATE_REQ const& request)
{
    ReachTutorialStep(player, request.tutorialStep);
    return {};
}

/// Every request says only what is to change.
struct USER_UPDATE
{
    std::optional<std::string> playerName, playerMessage, unitComment;
    std::optional<PlayerResourceKind> playerIconKind, playerStaffKind;
    std::optional<int> playerIconId, playerIconSkinId, playerStaffId, playerStaffSkinId, timeAttackFlag;
    std::optional<int64_t> unitCharacterId, unitSupportCharacterId, unitZurId;
    int tutorialStep = 0;
    FIELDS(USER_UPDATE, playerName, playerMessage, unitComment, playerIconKind, playerStaffKind, playerIconId, playerIconSkinId,
           playerStaffId, playerStaffSkinId, timeAttackFlag, unitCharacterId, unitSupportCharacterId, unitZurId, tutorialStep)
};

void CheckUpdate(PlayerData const& data, USER_UPDATE const& request)
{
    CheckText(request.playerName.value_or("-"), 1, maxNameLength);
    CheckText(request.playerMessage.value_or(""), 0, maxMessageLength);
    CheckText(request.unitComment.value_or(""), 0, maxCommentLength);
    CheckOwnedOrNone(data.userCharacterData, request.unitCharacterId.value_or(0));
    CheckOwnedOrNone(data.userCharacterData, request.unitSupportCharacterId.value_or(0));
    CheckOwnedOrNone(data.userZurData, request.unitZurId.value_or(0));
    for (auto const skin : {request.playerIconSkinId, request.playerStaffSkinId})
        if (skin.value_or(0) != 0)
            throw Refusal(Code::Malformed, "pilots have no other skins");
    int64_t const supporter = request.unitSupportCharacterId.value_or(data.userStatusData.unitSupportCharacterId);
    if (supporter != 0 && supporter == request.unitCharacterId.value_or(data.userStatusData.unitCharacterId))
        throw Refusal(Code::Malformed, "nobody supports himself");
}

ChangedRecords Update(Player& player, USER_UPDATE const& request)
{
    CheckUpdate(player.data, request);
    auto& status = player.data.userStatusData;
    auto set = [](auto& member, auto const& wanted) { member = wanted.value_or(member); };
    set(status.playerName, request.playerName);
    if (request.playerName)
        player.game.follows.SetName(player.id, *request.playerName);
    set(status.playerMessage, request.playerMessage);
    set(status.unitComment, request.unitComment);
    set(status.playerIconKind, request.playerIconKind);
    set(status.playerIconId, request.playerIconId);
    set(status.playerIconSkinId, request.playerIconSkinId);
    set(status.playerStaffKind, request.playerStaffKind);
    set(status.playerStaffId, request.playerStaffId);
    set(status.playerStaffSkinId, request.playerStaffSkinId);
    set(status.timeAttackFlag, request.timeAttackFlag);
    set(status.unitCharacterId, request.unitCharacterId);
    set(status.unitSupportCharacterId, request.unitSupportCharacterId);
    set(status.unitZurId, request.unitZurId);
    ReachTutorialStep(player, request.tutorialStep);
    return {};
}

ChangedRecords BuyMoney(Player& player, SHOP_MONEY_EXCHANGE_REQ const& request)
{
    int64_t const bought = int64_t(request.diaAmount) * Master::DiaPricingMaster::Current().moneyExchangeRate;
    if (player.data.userStatusData.money + bought > data::rt::MostMoney)
        throw Refusal(Code::SoldOut, "nobody can have so much money");
    Pay(player.data, BillingType::Dia, request.diaAmount);
    player.data.userStatusData.money += bought;
    return {};
}

/// What one of these restores.
int StaminaOf(int itemId)
{
    auto const& item = Known<Master::ItemMaster>(itemId);
    if (item.itemKind != ItemKind::Stamina)
        throw Refusal(Code::Malformed, "this restores no stamina");
    return item.param_1;
}

ChangedRecords RegainStamina(Player& player, USER_STAMINA_REGAIN_REQ const& request)
{
    auto& data = player.data;
    Pay(data, BillingType::Dia, request.diaAmount);
    int64_t gained = StatusOf(data).CalcStaminaChargeTotal(request.diaAmount);
    data.userStatusData.staminaChargeCount += request.diaAmount;
    for (auto const& [userItemId, amount] : request.items)
        gained += int64_t(StaminaOf(PayStack(data, userItemId, amount))) * amount;
    if (StatusOf(data).Stamina() + gained > data::rt::UserStatus::StaminaLimit)
        throw Refusal(Code::SoldOut, "nobody can have so much stamina");
    GiveStamina(data, gained);
    return {};
}

/// What would be too much stays where it is.
USER_MONEY_COLLECTION_RES CollectMoney(Player& player)
{
    auto& status = player.data.userStatusData;
    int const deposit = StatusOf(player.data).MoneyDeposit();
    USER_MONEY_COLLECTION_RES reply;
    reply.moneyCollect = int(std::min<int64_t>(deposit, data::rt::MostMoney - status.money));
    status.money += reply.moneyCollect;
    status.moneyDeposit = deposit - reply.moneyCollect;
    status.moneyDepositUpdateTime = ServerDate(ServerClock::NetworkDate());
    return reply;
}

CAMPAINGN_INFO_RES Campaigns(PlayerView const&) { return {OnOffer<Master::CampaignMaster>()}; }

}

Operations ProfileOperations()
{
    static constexpr Operation operations[] = {
        On<Campaigns>("campaign/info"),
        On<BuyMoney>("shop/money/exchange"),
        On<Status>("user/info"),
        On<CollectMoney>("user/money/collect"),
        On<RegainStamina>("user/stamina/regain"),
        On<UpdateTutorial>("user/tutorial/update"),
        On<Update>("user/update"),
    };
    return operations;
}

}
