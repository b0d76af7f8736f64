#include "data/runtime/RuntimeData.h"

#include "data/user/UserData.h"

namespace ziz {

namespace {

template <class View, class Record>
std::shared_ptr<View> NewView(std::shared_ptr<Record> const& record)
{
    auto view = std::make_shared<View>();
    view->Init(record);
    return view;
}

template <class View, class Record>
void Rebuild(RuntimeData::Views<View>& views, Records<Record> const& records)
{
    views.clear();
    for (auto const& record : records)
        views.push_back(NewView<View>(record));
}

/// The player's own, or a view of what someone lends him.
template <class View, class Record>
std::shared_ptr<View> Find(RuntimeData::Views<View> const& own, int64_t id, std::shared_ptr<Record> (UserData::*findRecord)(int64_t) const)
{
    auto found = std::ranges::find(own, id, [](auto const& view) { return view->Id(); });
    if (found != own.end())
        return *found;
    auto lent = (UserData::Instance()->*findRecord)(id);
    return lent ? NewView<View>(lent) : nullptr;
}

}

Task<> RuntimeData::UpdateUserData()
{
    UserStatusInitialize();
    ItemInitialize();
    CharacterInitialize();
    ZURInitialize();
    WeaponInitialize();
    co_return;
}

void RuntimeData::UserStatusInitialize()
{
    userStatus.reload();
}

void RuntimeData::CharacterInitialize()
{
    Rebuild(characters, UserData::Instance()->userCharacterData.data);
}

void RuntimeData::ZURInitialize()
{
    Rebuild(zurs, UserData::Instance()->userZurData.data);
}

void RuntimeData::WeaponInitialize()
{
    Rebuild(weapons, UserData::Instance()->userWeaponData.data);
}

std::shared_ptr<data::rt::Character> RuntimeData::GetCharacter(int64_t userCharacterId) const
{
    return Find(characters, userCharacterId, &UserData::GetCharacter);
}

std::shared_ptr<data::rt::ZUR> RuntimeData::GetZur(int64_t userZurId) const
{
    return Find(zurs, userZurId, &UserData::GetZur);
}

std::shared_ptr<data::rt::Weapon> RuntimeData::GetWeapon(int64_t userWeaponId) const
{
    return Find(weapons, userWeaponId, &UserData::GetWeapon);
}

std::shared_ptr<data::rt::Weapon> RuntimeData::getDefaultWeapon(int weaponId) const
{
    auto const* master = Master::WeaponMaster::GetById(weaponId);
    auto record = std::make_shared<UserWeapon>();
    record->userId = userStatus->id;
    record->weaponId = weaponId;
    record->attack = master ? master->attackMin() : 0;
    return NewView<data::rt::Weapon>(record);
}

void RuntimeData::ZURRemove(std::span<int64_t const> userZurIds)
{
    UserData::Instance()->userZurData.remove(userZurIds);
    std::erase_if(zurs, [&](auto const& zur) { return std::ranges::find(userZurIds, zur->Id()) != userZurIds.end(); });
}

std::vector<data::rt::PlayerResource> RuntimeData::PlayerResourceList() const
{
    std::vector<data::rt::PlayerResource> pictures;
    for (auto const& character : characters)
        pictures.emplace_back(PlayerResourceKind::Character, character->CharacterId(), character->UserData()->skinId);
    return pictures;
}

}
