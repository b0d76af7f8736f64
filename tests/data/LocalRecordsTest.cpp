#include "data/local/UserAccountData.h"
#include "data/local/UserAdvertiseData.h"
#include "data/local/UserConfigData.h"
#include "data/local/UserHelpData.h"
#include "data/local/UserIdData.h"
#include "data/local/UserIngameData.h"
#include "data/local/UserItemData.h"
#include "data/local/UserPlayedAdvData.h"
#include "data/local/UserPlayedEventData.h"
#include "data/local/UserRecycleData.h"
#include "data/local/UserShopData.h"
#include "data/local/UserSortieLendingData.h"
#include "data/local/UserVuverorData.h"
#include "data/runtime/ItemContainer.h"
#include "data/runtime/TargetItem.h"
#include "data/system/TutorialManager.h"
#include "framework/store/LocalDataModel.h"
#include "platform/Json.h"
#include "platform/MessagePack.h"
#include "TestFolder.h"
#include "utility/EnginePathUtility.h"

#include <gtest/gtest.h>

using namespace ziz;
using namespace ziz::LocalData;

TEST(LocalRecords, ListEachAccountChapterAndStoryOnce)
{
    UserAccountData accounts;
    accounts.Add("a", "1", "first name");
    accounts.Add("b", "2", "other");
    accounts.Add("a", "1", "new name");
    accounts.Remove("missing");
    ASSERT_EQ(accounts.accountList.size(), 2u);
    EXPECT_EQ(accounts.accountList[0].name, "first name");
    accounts.Remove("a");
    EXPECT_EQ(accounts.accountList[0].uuid, "b");

    UserVuverorData chapters;
    chapters.Add(1, "begun");
    chapters.Add(2, "other");
    chapters.Add(1, "further");
    EXPECT_EQ(chapters.suspendDataList.size(), 2u);
    EXPECT_EQ(chapters.GetSerializeSaveData(1), "further");
    chapters.Remove(1);
    EXPECT_EQ(chapters.GetSerializeSaveData(1), "");

    UserPlayedAdvData stories;
    EXPECT_TRUE(stories.Apend(7));
    EXPECT_FALSE(stories.Apend(7));
    LocalData::UserItemData items;
    EXPECT_TRUE(items.Apend(7));
    EXPECT_FALSE(items.Apend(7));
    UserPlayedEventData events;
    events.SetEventPlayed(7);
    events.SetEventPlayed(7);
    EXPECT_EQ(events.playedEventIds, std::vector({7}));

    UserRecycleData recycling;
    recycling.Set(Rarity::SR, true, 10);
    recycling.Set(Rarity::Random, true, 3);
    EXPECT_EQ(recycling.data.size(), 5u);
    EXPECT_EQ(recycling.GetByRarity(Rarity::SR)->level, 10);
    EXPECT_FALSE(recycling.GetByRarity(Rarity::N)->enabled);
}

TEST(LocalRecords, ShowAnAdvertAgainWhenTheNextDayBeginsAtFour)
{
    UserAdvertiseData adverts;
    adverts.SaveAdvertise(1, true, DateTime::At(2024, 5, 1, 3, 59));
    adverts.SaveAdvertise(2, true, DateTime::At(2024, 5, 1, 4));
    adverts.SaveAdvertise(3, false, DateTime::At(2024, 5, 1, 4));

    struct { int id; DateTime now; bool isDone; } const cases[] = {
        {1, DateTime::At(2024, 5, 1, 3, 59, 59), true}, {1, DateTime::At(2024, 5, 1, 4), false},
        {2, DateTime::At(2024, 5, 2, 3, 59), true},     {2, DateTime::At(2024, 5, 2, 4), false},
        {3, DateTime::At(2024, 5, 1, 5), false},        {4, DateTime::At(2024, 5, 1, 5), false}};
    for (auto const& [id, now, isDone] : cases)
        EXPECT_EQ(adverts.IsDoneAdvertise(id, now), isDone) << id << " at " << fmt::format("{}", now);
}

TEST(LocalRecords, GrowTheShopTabsOfAnOlderFile)
{
    UserShopData shop;
    shop.shopDate = {1, 2, 3, 4, 5};
    shop.shopHash = {};
    EXPECT_EQ(shop.GetShopTime(6), 0);
    EXPECT_EQ(shop.GetShopTime(4), 5);
    EXPECT_EQ(shop.GetShopHash(8), "");
    EXPECT_THROW(shop.SetShopTime(9, 1), std::out_of_range);
}

TEST(LocalRecords, RecycleNoWeaponThatThePlayerWantsOrHasToKeep)
{
    Master::WeaponMaster weapons;
    Master::WeaponRecord common, lasting;
    common.id = 1;
    lasting.id = 2;
    common.rarity = lasting.rarity = Rarity::R;
    lasting.cannotRecycle = true;
    weapons.SetRecords({common, lasting});
    UserRecycleData settings;
    EXPECT_FALSE(settings.CanRecycle({.weaponId = 1, .level = 1})) << "nobody has asked for it";
    settings.Set(Rarity::R, true, 5);
    EXPECT_TRUE(settings.CanRecycle({.weaponId = 1, .level = 5}));
    for (data::user::UserWeapon const& kept : std::vector<data::user::UserWeapon>{
             {.weaponId = 1, .level = 6}, {.weaponId = 1, .level = 5, .isLocked = true}, {.weaponId = 2, .level = 1}, {.weaponId = 3, .level = 1}})
        EXPECT_FALSE(settings.CanRecycle(kept)) << kept.weaponId;
}

TEST(LocalRecords, DrawLessOnDevicesWithLittleMemory)
{
    UserConfigData const small(3072), large(3073);
    EXPECT_EQ(std::tie(small.graphicsMode, small.targetFrameRate, small.disableBattleEffect), std::tuple(2, 15, true));
    EXPECT_EQ(std::tie(large.graphicsMode, large.targetFrameRate, large.disableBattleEffect), std::tuple(1, 30, false));
}

struct StoredRecords : testing::Test
{
    StoredRecords() { EnginePathUtility::SetStorageRoots(EnginePathUtility::StorageRoots::Below(folder)); }
    ~StoredRecords() override
    {
        LocalDataModel::ReleaseInstance();
        TutorialManager::ReleaseInstance();
    }

    TestFolder const folder;
};

TEST_F(StoredRecords, TellWhetherThereIsAnAccount)
{
    auto ids = LocalDataModel::Get<UserIdData>();
    ids->uuid = ids->password = "x";
    ids->Save();
    auto file = ToMessagePack(*ids);
    EXPECT_EQ(AsText(ByteView(file).subspan(1, 11)), "\xa9HasAcount\xc3");
}

TEST_F(StoredRecords, KeepTheTargetThatThePlayerSetOutFor)
{
    data::rt::TargetItem target;
    target.Set(7, 3);
    EXPECT_EQ(target.Get().itemType, ItemContainerType::None);
    target.Commit();
    target.Set(8, 1);
    target.Clear();
    target.Commit();
    LocalDataModel::ReleaseInstance();
    EXPECT_EQ(target.Get().itemId, 7);
    target.Reset();
    EXPECT_EQ(target.Get().itemType, ItemContainerType::None);
}

TEST_F(StoredRecords, KeepTheRunningQuestUnderItsOldKeys)
{
    auto quest = LocalDataModel::Get<UserIngameData>();
    quest->StartQuest({.type = QuestType::Event, .stageId = 1002, .id = 7, .eventId = 1});
    quest->StartBattle({.id = 8, .stageId = 501, .isFinal = true, .squad = 1, .drops = {3, 4}});
    quest->EndBattle({true, false, true}, true, true);
    quest->Save();
    auto const file = ToJson(*quest);
    for (auto const* part : {R"("IsQuestRunning":true,"lastQuestType":6,"lastQuestStageId":1002)", R"("isQuestEndCall":true,"isHiveEndCall":false)",
                             R"("achievement1":true,"achievement2":false,"achievement3":true,"isCleared":true)"})
        EXPECT_NE(file.find(part), file.npos) << part << " in " << file;
    LocalDataModel::ReleaseInstance();
    EXPECT_EQ(ToJson(*LocalDataModel::Get<UserIngameData>()), file);
}

TEST_F(StoredRecords, KeepABorrowedUnitThroughARestart)
{
    auto lending = LocalDataModel::Get<UserSortieLendingData>();
    lending->groupNumber = 2;
    lending->unitNumber = 4;
    lending->userId = lending->userCharacterId = int64_t(1) << 40;
    lending->userCharacter = std::make_shared<data::user::UserCharacter>();
    lending->userCharacter->exp = -7;
    lending->Save();
    LocalDataModel::ReleaseInstance();

    lending = LocalDataModel::Get<UserSortieLendingData>();
    EXPECT_TRUE(lending->IsValid());
    ASSERT_TRUE(lending->userCharacter);
    EXPECT_EQ(lending->userCharacter->exp, -7);
    EXPECT_FALSE(lending->userSupport);
}

TEST_F(StoredRecords, OpenAHelpAgainWhenItHasOtherPages)
{
    auto help = LocalDataModel::Get<UserHelpData>();
    EXPECT_TRUE(help->GetReadInfo(12, 3)) << "no help comes during the lessons";
    TutorialManager::Instance().Update(TutorialStep::End);
    EXPECT_FALSE(help->GetReadInfo(12, 3));
    help->SetReadInfo(12, 3);
    EXPECT_TRUE(help->GetReadInfo(12, 3));
    EXPECT_FALSE(help->GetReadInfo(12, 4));
}
