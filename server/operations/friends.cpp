// What a player sees of others, whom he follows, and who lends him a unit.
#include "api/FriendRecords.h"
#include "api/SyncRecords.h"
#include "data/guide/Followers.h"
#include "server/Missions.h"
#include "server/Neighbours.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"
#include "utility/Numbers.h"

namespace server {

namespace {

constexpr int strangers = 30;

/// What others see of a player.
std::shared_ptr<UserFollow> Introduce(Game& game, PlayerData const& data)
{
    auto status = data.userStatusData;
    game.follows.Count(status.id, status);
    auto shown = std::make_shared<UserFollow>();
    shown->id = shown->userId = status.id;
    shown->name = status.playerName;
    shown->message = status.playerMessage;
    shown->playerExp = status.playerExp;
    shown->playerIconKind = status.playerIconKind;
    shown->playerIconId = status.playerIconId;
    shown->playerIconSkinId = status.playerIconSkinId;
    shown->playerStaffKind = status.playerStaffKind;
    shown->playerStaffId = status.playerStaffId;
    shown->playerStaffSkinId = status.playerStaffSkinId;
    shown->userCharacterId = status.unitCharacterId;
    shown->unitSupportCharacterId = status.unitSupportCharacterId;
    shown->userZurId = status.unitZurId;
    shown->followCount = status.followCount;
    shown->followerCount = status.followerCount;
    shown->characterCollectionRate = status.characterCollectionRate;
    shown->zurCollectionRate = status.zurCollectionRate;
    shown->skinCollectionCount = status.skinCollectionCount;
    shown->followMax = status.followMax;
    shown->followerMax = status.followerMax;
    shown->unitComment = status.unitComment;
    shown->lastLoginDate = ServerDate(LastSeen(data));
    return shown;
}

template <class Record>
void AddOnce(Records<Record>& list, std::shared_ptr<Record> const& record)
{
    if (record && std::ranges::find(list, record->id, &Record::id) == list.end())
        list.push_back(record);
}

/// Adds the unit that the player lends. Null if there is no such player any more.
template <class Reply>
std::shared_ptr<UserFollow> Show(PlayerView const& player, int64_t other, Reply& reply)
try
{
    auto const data = player.game.players.Get(other);
    auto shown = Introduce(player.game, *data);
    shown->isFollow = player.game.follows.Find(player.id, other).has_value();
    shown->isFollower = player.game.follows.Find(other, player.id).has_value();
    AddOnce(reply.userCharacterData, data->userCharacterData.getById(shown->userCharacterId));
    AddOnce(reply.userCharacterData, data->userCharacterData.getById(shown->unitSupportCharacterId));
    if (auto const zur = data->userZurData.getById(shown->userZurId))
    {
        AddOnce(reply.userZurData, zur);
        AddOnce(reply.userWeaponData, data->userWeaponData.getById(zur->userWeaponId));
    }
    return shown;
}
catch (Refusal const&)
{
    return nullptr;
}

FRIEND_INFO_RES Friends(PlayerView const& player)
{
    FRIEND_INFO_RES reply;
    for (auto const& follow : player.game.follows.OfPlayer(player.id))
        if (auto shown = Show(player, follow.followed, reply))
        {
            shown->followDate = ServerDate(DateTime::FromUnix(std::chrono::seconds(follow.since)));
            shown->isLocked = follow.isLocked;
            reply.userFollow.push_back(shown);
        }
    for (auto const& follow : player.game.follows.WithPlayer(player.id))
        if (auto shown = Show(player, follow.follower, reply))
        {
            shown->followDate = ServerDate(DateTime::FromUnix(std::chrono::seconds(follow.since)));
            shown->isLocked = follow.isFollowerLocked;
            shown->isNew = follow.isNew;
            reply.userFollower.push_back(shown);
        }
    return reply;
}

FRIEND_RANDOM_RES ShowAll(PlayerView const& player, std::vector<int64_t> const& others)
{
    FRIEND_RANDOM_RES reply;
    for (auto other : others)
        if (auto shown = Show(player, other, reply))
            reply.friend_.push_back(shown);
    return reply;
}

FRIEND_RANDOM_RES Strangers(PlayerView const& player)
{
    return ShowAll(player, player.game.follows.Strangers(player.id, strangers));
}

/// Japanese keyboards may write wide ones.
std::string WithPlainDigits(std::string text)
{
    for (int digit = 0; digit < 10; ++digit)
        text = Replace(text, std::string("\xEF\xBC") + char(0x90 + digit), std::to_string(digit));  // ０ to ９
    return text;
}

/// By his id or his whole name.
FRIEND_RANDOM_RES Search(PlayerView const& player, FRIEND_SEARCH_REQ const& request)
{
    auto found = player.game.follows.FindByName(request.searchString);
    if (auto const id = ParseNumber<int64_t>(WithPlainDigits(request.searchString)))
        found.insert(found.begin(), *id);
    std::erase(found, player.id);
    return ShowAll(player, found);
}

ChangedRecords Follow(Player& player, FRIEND_FOLLOW_REQ const& request)
{
    auto& follows = player.game.follows;
    auto const other = player.game.players.Get(request.followUserId);
    if (request.followUserId == player.id || follows.Find(player.id, request.followUserId))
        throw Refusal(Code::Malformed, "the player follows him already");
    if (int(follows.OfPlayer(player.id).size()) >= player.data.userStatusData.followMax
        || int(follows.WithPlayer(request.followUserId).size()) >= other->userStatusData.followerMax)
        throw Refusal(Code::SoldOut, "one of the two has no room for another player");

    follows.Store({player.id, request.followUserId, ServerClock::NetworkTime()});
    follows.Count(player.id, player.data.userStatusData);
    Count(player.data, Deed::Follow);
    return {};
}

Follows::Follow Existing(Game& game, int64_t follower, int64_t followed)
{
    if (auto follow = game.follows.Find(follower, followed))
        return *follow;
    throw Refusal(Code::Malformed, "these players don't follow each other");
}

void End(Player& player, int64_t follower, int64_t followed, bool Follows::Follow::*isLocked)
{
    if (Existing(player.game, follower, followed).*isLocked)
        throw Refusal(Code::Malformed, "the player has protected this one");
    player.game.follows.Remove(follower, followed);
    player.game.follows.Count(player.id, player.data.userStatusData);
}

ChangedRecords Unfollow(Player& player, FRIEND_UNFOLLOW_REQ const& request)
{
    End(player, player.id, request.unfollowUserId, &Follows::Follow::isLocked);
    return {};
}

ChangedRecords Kick(Player& player, FRIEND_FOLLOWER_KICK_REQ const& request)
{
    if (!data::rt::MayLetGo(LastSeen(*player.game.players.Get(request.kickUserId))))
        throw Refusal(Code::Malformed, "this follower was here not long ago");
    End(player, request.kickUserId, player.id, &Follows::Follow::isFollowerLocked);
    return {};
}

NO_CONTENT UpdateFollowed(Player& player, FRIEND_UPDATE_REQ const& request)
{
    for (auto const& update : request.friend_)
    {
        auto follow = Existing(player.game, player.id, update.followUserId);
        follow.isLocked = update.isLocked;
        player.game.follows.Store(follow);
    }
    return {};
}

NO_CONTENT UpdateFollowers(Player& player, FRIEND_FOLLOWER_UPDATE_REQ const& request)
{
    for (auto const& update : request.follower)
    {
        bool const isOnlySeen = !update.isLocked && !update.isNew;
        if (isOnlySeen && !player.game.follows.Find(update.followerUserId, player.id))
            continue;  // he has left meanwhile
        auto follow = Existing(player.game, update.followerUserId, player.id);
        follow.isFollowerLocked = update.isLocked;
        follow.isNew = update.isNew;
        player.game.follows.Store(follow);
    }
    return {};
}

}

Operations FriendOperations()
{
    static constexpr Operation operations[] = {
        On<Follow>("friend/follow"),
        On<Kick>("friend/follower/kick"),
        On<UpdateFollowers>("friend/follower/update"),
        On<Friends>("friend/info"),
        On<Strangers>("friend/random"),
        On<Search>("friend/search"),
        On<Unfollow>("friend/unfollow"),
        On<UpdateFollowed>("friend/update"),
    };
    return operations;
}

}
