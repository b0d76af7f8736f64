#include "data/runtime/FollowUser.h"

#include "data/runtime/RuntimeData.h"

namespace data::rt {

namespace {

/// Null if the list or the game doesn't have it: ids of other players' units are only unique with their owner.
template <class View, class Table>
std::shared_ptr<View> ViewOf(Table const& table, int64_t id, int64_t owner)
{
    auto const record = table.First([&](auto const& one) { return one.id == id && one.userId == owner; });
    if (!record)
        return nullptr;
    auto view = std::make_shared<View>();
    view->Init(record);
    return view->isValid() ? view : nullptr;
}

}

FollowUser::FollowUser(std::shared_ptr<UserFollow> record, ziz::UserFollowData const& list) : userData(std::move(record))
{
    auto const owner = userData->userId;
    unit.isLending = true;
    unit.staminaRate = ziz::RuntimeData::Instance()->userStatus.FollowStaminaRate();
    if (userData->userCharacterId == 0 || userData->userZurId == 0)
        return;

    unit.character = ViewOf<Character>(list.followCharacterList, userData->userCharacterId, owner);
    unit.zur = ViewOf<ZUR>(list.followZurList, userData->userZurId, owner);
    if (userData->unitSupportCharacterId != 0)
        unit.supportCharacter = ViewOf<Character>(list.followCharacterList, userData->unitSupportCharacterId, owner);
    Assert(unit.character != nullptr, "{}:CHR:{}", userData->name, userData->userCharacterId);
    Assert(unit.zur != nullptr, "{}:ZUR:{}", userData->name, userData->userZurId);
}

Master::PlayerExpRecord const& FollowUser::expData() const
{
    return Master::OrDefault(Master::PlayerExpMaster::GetLevelData(userData->playerExp));
}

std::vector<std::shared_ptr<FollowUser>> FollowUsers(ziz::UserFollowData const& list)
{
    std::vector<std::shared_ptr<FollowUser>> users;
    for (auto const& record : list.followUserList.data)
        users.push_back(std::make_shared<FollowUser>(record, list));
    return users;
}

}
