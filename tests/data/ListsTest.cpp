#include "data/local/UserSortData.h"
#include "data/runtime/ListFilter.h"
#include "data/runtime/Weapon.h"
#include "framework/store/LocalDataModel.h"
#include "TestFolder.h"
#include "utility/EnginePathUtility.h"

#include <gtest/gtest.h>

using namespace ziz;
using namespace ziz::LocalData;

struct Lists : testing::Test
{
    Lists()
    {
        EnginePathUtility::SetStorageRoots(EnginePathUtility::StorageRoots::Below(folder));
        nationalities.SetRecords({{.id = 1, .name = "Japan"}, {.id = 2, .name = "Peru"}});
        weaponKinds.SetRecords({{.id = 1, .name = "Rifle"}, {.id = 2, .name = "Sword"}, {.id = 3, .name = "Rifle"}});
        items.SetRecords({{.id = 1, .rarity = Rarity::R, .itemCategory = ItemCategory::Parts, .itemKind = ItemKind::CharacterExceedLimit},
                          {.id = 2, .rarity = Rarity::R, .itemCategory = ItemCategory::Material, .itemKind = ItemKind::GachaMaterial},
                          {.id = 3, .rarity = Rarity::R, .itemCategory = ItemCategory::Consume, .itemKind = ItemKind::Stamina},
                          {.id = 4, .rarity = Rarity::R, .itemCategory = ItemCategory::Consume, .itemKind = ItemKind::VuverorKey}});
        Master::WeaponRecord rifle;
        rifle.id = rifle.weaponKind = 1;
        weapons.SetRecords({rifle});
    }
    ~Lists() override { LocalDataModel::ReleaseInstance(); }

    static void Switch(FilterData& filter, FilterKind kind, std::string_view option, bool isOn)
    {
        for (auto& each : filter.Find(kind)->options)
            if (each.text == option)
                each.isOn = isOn;
    }

    /// The rifle, with one thing that only the player's own has.
    static data::rt::Weapon Own(int UserWeapon::*member, int id)
    {
        auto record = std::make_shared<UserWeapon>();
        record->weaponId = 1;
        record.get()->*member = id;
        data::rt::Weapon weapon;
        weapon.Init(record);
        return weapon;
    }

    TestFolder const folder;
    Master::NationalityMaster nationalities;
    Master::WeaponKindMaster weaponKinds;
    Master::WeaponMaster weapons;
    Master::ItemMaster items;
};

TEST_F(Lists, ShowWhatThePlayerFiltersThemFor)
{
    auto filter = UserFilterData::Get("WeaponList");
    Master::WeaponRecord rifle, sword, unknown;
    rifle.rarity = sword.rarity = Rarity::SR;
    rifle.weaponKind = 3;
    rifle.nationality2 = 2;
    sword.weaponKind = 2;
    sword.nationality1 = 1;
    EXPECT_TRUE(data::rt::Passes(*filter, unknown)) << "an untouched filter hides nothing";
    EXPECT_FALSE(filter->IsChanged());

    Switch(*filter, FilterKind::WeaponKind, "Sword", false);
    EXPECT_TRUE(data::rt::Passes(*filter, rifle)) << "kinds of the same name are one option";
    EXPECT_FALSE(data::rt::Passes(*filter, sword));
    EXPECT_FALSE(data::rt::Passes(*filter, unknown));
    Switch(*filter, FilterKind::CountryOfOrigin, "Peru", false);
    EXPECT_FALSE(data::rt::Passes(*filter, rifle));
    EXPECT_TRUE(filter->IsChanged());
}

TEST_F(Lists, FileItemsUnderGroupsOfTheirCategory)
{
    auto filter = UserFilterData::Get("WarehouseStandard");
    auto& materials = filter->Find(FilterKind::ItemCategory)->options[1];
    auto const& fragment = *Master::ItemMaster::GetById(1);
    auto const& draw = *Master::ItemMaster::GetById(2);
    EXPECT_TRUE(data::rt::Passes(*filter, draw));
    materials.parts[3].isOn = false;
    EXPECT_FALSE(data::rt::Passes(*filter, draw));
    EXPECT_TRUE(data::rt::Passes(*filter, fragment));
    materials.parts[3].isOn = true;
    materials.isOn = false;
    EXPECT_FALSE(data::rt::Passes(*filter, draw));

    auto mail = UserFilterData::Get("MailBox");
    mail->Find(FilterKind::MailConsumptionItem)->options[0].parts[0].isOn = false;
    EXPECT_FALSE(data::rt::Passes(*mail, {ItemContainerType::Money, 0, 5}));
    EXPECT_FALSE(data::rt::Passes(*mail, {ItemContainerType::Item, 4, 1})) << "what has no group of its own lies with the money";
    EXPECT_TRUE(data::rt::Passes(*mail, {ItemContainerType::Item, 3, 1}));
    EXPECT_TRUE(data::rt::Passes(*mail, {ItemContainerType::Dia, 0, 5}));
    EXPECT_TRUE(data::rt::Passes(*mail, {ItemContainerType::Character, 9, 1}));
}

TEST_F(Lists, KnowWhatOnlyThePlayersOwnThingsHave)
{
    Master::RandomPropertyFilterMaster groups;
    Master::RandomPropertykindMaster propertyKinds;
    Master::RandomPropertyMaster properties;
    groups.SetRecords({{.id = 1, .name = "攻撃"}, {.id = 2, .name = "守り"}});
    propertyKinds.SetRecords({{.id = 5, .name = "火力", .kind = 1}, {.id = 6, .name = "耐久", .kind = 2}});
    properties.SetRecords({{.id = 10, .parameterId = 5}});
    auto const own = [](int property) { return Own(&UserWeapon::randomPropertyId_2, property); };
    FilterData filter{"", {FilterCriterion::Of(FilterKind::RandomProperty), FilterCriterion::Of(FilterKind::NoExtendedWeapon)}};
    EXPECT_TRUE(data::rt::Passes(filter, own(0)) && data::rt::Passes(filter, own(10)));
    filter.criteria[0].options[1].parts[0].isOn = false;
    EXPECT_TRUE(data::rt::Passes(filter, own(10)));
    EXPECT_FALSE(data::rt::Passes(filter, own(0)));
    filter.criteria[0].options[0].parts[0].isOn = false;
    EXPECT_FALSE(data::rt::Passes(filter, own(10)));
    filter.criteria[0].SetAll(true);
    filter.criteria[1].SetAll(false);
    EXPECT_FALSE(data::rt::Passes(filter, own(10))) << "no extended weapon is mounted on it";
}

TEST_F(Lists, ShowAWeaponForEitherOfItsExtendedWeapons)
{
    Master::ExtendedWeaponMajorKindMaster groups;
    Master::ExtendedWeaponMinorKindMaster kinds;
    Master::ExtendedWeaponMaster extended;
    groups.SetRecords({{.id = 1, .name = "砲撃"}, {.id = 2, .name = "無人機"}});
    kinds.SetRecords({{.id = 1, .name = "榴弾", .majorKindId = 1}, {.id = 2, .name = "観測機", .majorKindId = 2}});
    extended.SetRecords({{.id = 10, .minorKindId = 1}, {.id = 20, .minorKindId = 2}});
    Master::WeaponRecord rifle;
    rifle.id = rifle.weaponKind = 1;
    rifle.uniqueExtendedWeaponId = 20;
    weapons.SetRecords({rifle});
    auto const own = [](int mounted) { return Own(&UserWeapon::extendedWeaponId_1, mounted); };
    FilterData filter{"", {FilterCriterion::Of(FilterKind::ExtendedWeapon), FilterCriterion::Of(FilterKind::UniqueExtendedWeapon),
                           FilterCriterion::Of(FilterKind::NoExtendedWeapon)}};
    filter.criteria[2].SetAll(false);
    EXPECT_TRUE(data::rt::Passes(filter, own(0))) << "it comes with one of its own";
    Switch(filter, FilterKind::UniqueExtendedWeapon, "無人機", false);
    EXPECT_FALSE(data::rt::Passes(filter, own(0)));
    EXPECT_TRUE(data::rt::Passes(filter, own(10)));
    Switch(filter, FilterKind::ExtendedWeapon, "砲撃", false);
    EXPECT_FALSE(data::rt::Passes(filter, own(10)));
}

TEST_F(Lists, KeepTheirSettingsUntilTheGameOffersOthers)
{
    auto filter = UserFilterData::Get("DictionaryCharacter");
    EXPECT_FALSE(filter->IsOn(FilterKind::InPossession)) << "the encyclopedia shows everything at first";
    Switch(*filter, FilterKind::Rarity, "N", false);
    filter->Save();
    auto sort = UserSortData::Get("WeaponList");
    EXPECT_EQ(sort->Labels()[sort->index], "火力");
    sort->index = 1;
    sort->sortOrderType = CommonSortOrderType::Ascending;
    sort->Save();

    LocalDataModel::ReleaseInstance();
    EXPECT_TRUE(UserSortData::Get("WeaponList")->IsAscending());
    EXPECT_EQ(UserSortData::Get("WeaponList")->index, 1);
    EXPECT_FALSE(UserFilterData::Get("DictionaryCharacter")->Allows(FilterKind::Rarity, "N"));

    nationalities.SetRecords({{.id = 1, .name = "Japan"}});
    EXPECT_TRUE(UserFilterData::Get("DictionaryCharacter")->Allows(FilterKind::Rarity, "N"));
}
