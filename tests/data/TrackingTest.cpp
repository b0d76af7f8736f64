#include "data/runtime/RuntimeData.h"
#include "data/system/TutorialManager.h"
#include "data/tracking/AttributionManager.h"
#include "data/tracking/EngagementManager.h"
#include "data/user/UserData.h"
#include "framework/KeyFileManager.h"
#include "GameFixture.h"
#include "master/MasterDefinition.h"
#include "master/quest/QuestStage.h"
#include "TestFolder.h"
#include "master/shop/Gacha.h"
#include "utility/EnginePathUtility.h"
#include "utility/File.h"
#include "utility/Scenes.h"
#include "utility/Text.h"

using namespace ziz;
using Tracking::AttributionManager, Tracking::EngagementManager;

namespace {

using Lines = std::vector<std::string>;

struct TrackingTest : GameFixture
{
    TrackingTest()
    {
        static TestFolder const assets;      // the program reads only once by which names the services know it
        auto roots = EnginePathUtility::StorageRoots::Below(folder);
        roots.assets = assets;
        EnginePathUtility::SetStorageRoots(roots);
        KeyFileManager::CreateMissing(assets);
        auto const name = AESExtension::EncryptText("game", KeyFileManager::Get(KeyType::KeyInfo).value());
        ReplaceFile(assets + "/KeyInfo.json", ToJson(KeyInfo{.attributionSdkKey = name, .engagementSdkToken = name}));
        std::filesystem::create_directories(file.parent_path());
        TutorialManager::Instance().Update(TutorialStep::End);
    }

    ~TrackingTest() override
    {
        RuntimeData::DeleteInstance();
        UserData::DeleteInstance();
    }

    /// The events since the last question.
    Lines Told() const
    {
        Lines told;
        for (auto const& line : Split(ReadFileIfExists(file) ? ReadTextFile(file) : "", "\n"))
            if (auto const event = Tracking::EventLine(line.empty() ? Tracking::EventLine() : FromJson<Tracking::EventLine>(line)).event; !event.empty())
                told.push_back(event);
        std::filesystem::remove(file);
        return told;
    }

    /// The server's answer has told how much experience a player has.
    static void SetStatus(std::string playerId, int exp)
    {
        auto status = std::make_shared<data::user::UserStatus>();
        status->playerId = std::move(playerId);
        status->playerExp = exp;
        UserData::Instance()->userStatus = status;
        RuntimeData::Instance()->Rebuild({PlayerPart::Status});
        PlayerChanges::Instance().onChanged.Send({PlayerPart::Status});
    }

    Master::Tables const masters = Master::NewMasters();
    TestFolder const folder;
    Path const file = folder + "/data/events.jsonl";
};

}

TEST_F(TrackingTest, NamesWhatPlayersDo)
{
    auto& engagement = EngagementManager::Instance();
    Master::GachaMaster::Instance().SetRecords({{.id = 1, .gachaItemType = GachaItemType::CharacterGacha, .pickupCharacter_0 = 1001}, {.id = 2, .gachaItemType = GachaItemType::ZurGacha}});
    Master::QuestStageMaster::Instance().SetRecords({{.id = 10101, .difficulty = 1}});
    LocalData::UserIngameData::Quest const quest{.type = QuestType::Main, .stageId = 10101};
    Told();

    std::pair<std::function<void()>, Lines> const cases[] = {
        {[&] { engagement.GachaDraw(1, 10); }, {"[Push]gacha_draw", "[Push]gacha_draw_10", "[Push]pickup_gacha_draw"}},
        {[&] { engagement.GachaDraw(2, 1); }, {"[Push]gacha_zur_draw"}},
        {[&] { engagement.MissionReceive(MissionType::Event); }, {"[Push]mission_event_complete"}},
        {[&] { engagement.MissionReceive(); },
         {"[Push]mission_daily_complete", "[Push]mission_weekly_complete", "[Push]mission_main_complete", "[Push]mission_beginner_complete", "[Push]mission_event_complete"}},
        {[&] { engagement.BattleFinish(false, quest); }, {"[Display]battle_result_lose"}},
        {[&] { engagement.BattleFinish(true, quest); }, {"[Push]quest_main_stage_clear", "[Push]quest_main_stage_clear_normal"}},
        {[&] { engagement.Shown(Scenes::Home); }, {"[Display]home"}},
        {[&] { engagement.Fulfilled("zur/skillUp"); }, {"[Push]zur_skill_up"}},
        {[&] { engagement.Fulfilled("user/info"); }, {}}};
    for (auto const& [act, events] : cases)
    {
        act();
        EXPECT_EQ(Told(), events);
    }

    engagement.SetUserProfile("player_level", 3);
    EXPECT_TRUE(std::filesystem::exists(file));
    std::filesystem::remove(file);
    engagement.SetUserProfile("player_level", 3);
    EXPECT_FALSE(std::filesystem::exists(file)) << "nothing has changed";
}

TEST_F(TrackingTest, TellsOfMilestonesOnce)
{
    auto& attribution = AttributionManager::Instance();
    Master::PlayerExpMaster::Instance().SetRecords({{.id = 1, .level = 9, .exp = 100, .totalExp = 0}, {.id = 2, .level = 25, .exp = 100, .totalExp = 100}, {.id = 3, .level = 100, .exp = 100, .totalExp = 200}});
    UserData::CreateInstance();
    RuntimeData::CreateInstance();

    SetStatus("one", 0);
    EXPECT_EQ(Told(), Lines());
    SetStatus("one", 100);
    EXPECT_EQ(Told(), Lines({"player_lv10", "player_lv20"}));
    SetStatus("one", 150);
    EXPECT_EQ(Told(), Lines());
    SetStatus("another", 250);
    EXPECT_EQ(Told(), Lines()) << "he had that level before";

    Master::QuestChapterMaster::Instance().SetRecords({{.id = 2, .chapterNumber = 2}, {.id = 4, .chapterNumber = 4}});
    Master::QuestStageMaster::Instance().SetRecords({{.id = 21, .chapterId = 2, .stageNumber = 1, .difficulty = 1}, {.id = 22, .chapterId = 2, .stageNumber = 2, .difficulty = 1},
                       {.id = 23, .chapterId = 2, .stageNumber = 1, .difficulty = 2}, {.id = 41, .chapterId = 4, .stageNumber = 1, .difficulty = 1}});
    for (int stage : {21, 22, 23, 41, 99})
        attribution.QuestFinish(stage);
    attribution.PurchaseFinish("receipt", 480);
    EXPECT_EQ(Told(), Lines({"clear_stage_2", "purchase"}));
}
