// The model that screens and battles work with, built from the player's records and the master tables.
#pragma once

#include "data/runtime/Character.h"
#include "data/runtime/ItemData.h"
#include "data/runtime/TargetItem.h"
#include "data/runtime/UserStatus.h"
#include "data/runtime/Weapon.h"
#include "data/runtime/Zur.h"
#include "framework/GameSingleton.h"
#include "platform/Task.h"

namespace ziz {

/// Made anew at each login: never keep it over a wait. A rebuild makes new pilots, ZURs and weapons; who holds old ones reads on.
class RuntimeData : public Singleton<RuntimeData>
{
public:
    template <class View>
    using Views = std::vector<std::shared_ptr<View>>;

    data::rt::UserStatus userStatus;
    data::rt::ItemData itemData;
    Views<data::rt::Character> characters;
    Views<data::rt::ZUR> zurs;
    Views<data::rt::Weapon> weapons;
    data::rt::TargetItem targetItem;

    /// What screens hand on to the next one.
    int openDetailStageId = 0;
    int candidateEventId = 0;
    int candidateEventStageId = 0;
    int lastEventStageId = 0;
    int candidateBossRushId = 0;
    int candidateBossRushQuestId = 0;

    /// The full build, after a login. An answer that brings only some records calls the steps of their kind.
    Task<> UpdateUserData();
    void UserStatusInitialize();
    void ItemInitialize() { itemData.Init(); }
    void CharacterInitialize();
    void ZURInitialize();
    void WeaponInitialize();

    /// Of the player, or of whom lends him a unit. Null if there is none.
    std::shared_ptr<data::rt::Character> GetCharacter(int64_t userCharacterId) const;
    std::shared_ptr<data::rt::ZUR> GetZur(int64_t userZurId) const;
    std::shared_ptr<data::rt::Weapon> GetWeapon(int64_t userWeaponId) const;
    /// The weapon that a ZUR is built with. It has no id.
    std::shared_ptr<data::rt::Weapon> getDefaultWeapon(int weaponId) const;

    void ZURRemove(std::span<int64_t const> userZurIds);

    /// The pictures that the player can choose for himself.
    std::vector<data::rt::PlayerResource> PlayerResourceList() const;
};

}
