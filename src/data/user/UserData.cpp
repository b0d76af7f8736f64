#include "data/user/UserData.h"

#include "platform/Log.h"

namespace ziz {

UserData::UserData()
{
    userStatus->playerName = "Player01";
}

std::shared_ptr<UserFollow> UserData::GetFollow(int64_t userId) const
{
    if (userId == 0)
        return nullptr;
    for (auto const* list : {&userFollowData, &userFollowerData, &userFollowQuestData, &userFollowFoundData})
        if (auto found = list->followUserList.Get(userId))
            return found;
    return nullptr;
}

template <class Table>
typename Table::Pointer UserData::Find(int64_t id, Table const& own, Table UserFollowData::*lent) const
{
    if (id == 0)
        return nullptr;
    if (auto found = own.getById(id))
        return found;
    for (auto const* list : {&userFollowData, &userFollowerData, &userFollowQuestData, &userFollowFoundData})
        if (auto found = (list->*lent).getById(id))
            return found;
    return nullptr;
}

std::shared_ptr<UserCharacter> UserData::GetCharacter(int64_t userCharacterId) const
{
    auto found = Find(userCharacterId, userCharacterData, &UserFollowData::followCharacterList);
    if (!found && userCharacterId > 0)
        LogWarning("getCharacter({}) = null", userCharacterId);
    return found;
}

std::shared_ptr<UserZur> UserData::GetZur(int64_t userZurId) const
{
    auto found = Find(userZurId, userZurData, &UserFollowData::followZurList);
    if (!found && userZurId > 0)
        LogWarning("getZur({}) = null", userZurId);
    return found;
}

std::shared_ptr<UserWeapon> UserData::GetWeapon(int64_t userWeaponId) const
{
    return Find(userWeaponId, userWeaponData, &UserFollowData::followWeaponList);
}

}
