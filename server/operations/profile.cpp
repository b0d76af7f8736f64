// What a player tells about himself, and what he sees of others.
#include "api/ProfileRecords.h"
#include "api/SyncRecords.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"

namespace server {

namespace {

USER_INFO_RES Status(PlayerView const& player)
{
    return {std::make_shared<UserStatus>(player.data.userStatus)};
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
}

NO_CONTENT Update(Player& player, USER_UPDATE const& request)
{
    CheckUpdate(player.data, request);
    auto& status = player.data.userStatus;
    auto set = [](auto& member, auto const& wanted) { member = wanted.value_or(member); };
    set(status.playerName, request.playerName);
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

/// Nobody can be followed yet.
FRIEND_INFO_RES Friends(PlayerView const&) { return {}; }
FRIEND_RANDOM_RES Strangers(PlayerView const&) { return {}; }

}

Operations ProfileOperations()
{
    static constexpr Operation operations[] = {
        On<Status>("user/info"),   On<Update>("user/update"),      On<UpdateTutorial>("user/tutorial/update"),
        On<Friends>("friend/info"), On<Strangers>("friend/random"),
    };
    return operations;
}

}
