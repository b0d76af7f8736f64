#pragma once

#include "framework/store/LocalData.h"
#include "platform/Enum.h"

namespace ziz {

/// What a list can be filtered by.
ENUM(FilterKind,
     Gender, Rarity, Nationality, CountryOfOrigin, ExceedLimit, Generation, WeaponKind, EquipWeaponKind, MainCategory, Character,
     Zur, InPossession, ItemCategory, MailConsumptionItem, IconCategory, PromotionTree, RandomProperty, CharacterSkill, ZurSkill,
     PassiveSkill, ExPassiveSkill, ExtendedWeapon, UniqueExtendedWeapon, NoExtendedWeapon, ConsumptionItems, Material, Parts,
     ExpiredDay)

namespace LocalData {

struct FilterOption
{
    std::string text;  ///< empty where the criterion's title says it all
    bool isOn = true;
    bool isShown = true;
    std::vector<FilterOption> parts;

    FIELDS(FilterOption, isOn, parts)
};

struct FilterCriterion
{
    FilterKind kind{};
    std::string title;
    std::vector<FilterOption> options;

    /// As a list offers it at first.
    static FilterCriterion Of(FilterKind kind);

    void SetAll(bool isOn);

    FIELDS(FilterCriterion, options)
};

/// What one list shows. `data/runtime/ListFilter.h` tells whether it shows a certain thing.
struct FilterData
{
    std::string uniqueName;
    std::vector<FilterCriterion> criteria;  ///< in the order of the filter window

    /// Null if this list isn't filtered by that.
    FilterCriterion* Find(FilterKind kind);
    FilterCriterion const* Find(FilterKind kind) const { return const_cast<FilterData*>(this)->Find(kind); }

    /// Whether something passes that stands under this option. Everything does where all options are on.
    bool Allows(FilterKind kind, std::string_view option, std::string_view part = {}) const;
    /// Whether a criterion of a single option is on.
    bool IsOn(FilterKind kind) const;

    /// Whether the player has chosen anything.
    bool IsChanged() const;

    void Save();

    FIELDS(FilterData, uniqueName, criteria)
};

/// Each list has a name of its own; the table in the .cpp tells them all.
struct UserFilterData : Record<UserFilterData>
{
    static constexpr std::string_view FileName = "UserFilterData";

    std::vector<std::shared_ptr<FilterData>> filters;

    /// The player's choice. It begins anew when the game's tables offer other options.
    static std::shared_ptr<FilterData> Get(std::string_view list);

    FIELDS(UserFilterData, filters)
};

}

}
