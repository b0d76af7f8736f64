// New content takes away what players are in the midst of, or what they own. Nobody is stuck, and nobody has paid for nothing.
#include "PlayFixture.h"

#include "data/local/UserIngameData.h"
#include "data/quest/BackgroundRepeatData.h"
#include "data/quest/ExpeditionData.h"
#include "data/quest/OrganizeInfo.h"
#include "data/quest/QuestCourse.h"
#include "data/quest/SideQuests.h"
#include "data/quest/SimulationMap.h"
#include "master/event/Event.h"
#include "master/event/Expedition.h"
#include "master/event/Hive.h"
#include "master/map/SimulationMap.h"
#include "master/quest/TicketQuest.h"

using namespace ziz;
using data::rt::ResultStatus;

struct ContentUpdate : PlayFixture
{
    ContentUpdate()
    {
        auto const shipped = std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "content";
        std::filesystem::create_directory(content);
        for (auto const& entry : std::filesystem::directory_iterator(shipped))
            std::filesystem::create_symlink(entry.path(), std::filesystem::path(content) / entry.path().filename());
        JoinAs("Far");
        EXPECT_TRUE(Await(client->DebugSetup({.goods = {{ItemContainerType::Stamina, 0, 1000}}})));  // more than grows again by itself
        data::rt::OrganizeInfo::SetSortie(1, 0);
    }

    template <class Table>
    void TakeOut(int Table::Record::*member, int value)
    {
        std::vector<typename Table::Record> kept;
        for (auto const* row : Table::Where([&](auto const& row) { return row.*member != value; }))
            kept.push_back(*row);
        ASSERT_LT(kept.size(), Table::GetAllRecords().size());
        Table::Instance().SetRecords(std::move(kept));
        auto const key = KeyFileManager::Get(KeyType::MasterData);
        ReplaceFile(std::filesystem::path(content) / Master::GetMasterFileName(Table::Instance(), key), Table::Instance().WriteFile(key));
    }

    /// The player comes back when the server has the new content, as he has by then.
    void Update()
    {
        for (auto const& table : masters)
            table->OnSetup();
        server.reset();
        server.emplace(GameServerProcess::Options{.data = folder + "/server", .content = content, .mayMisbehave = true});
        SystemModel::Instance().SetApiUrl(server->ApiUrl());
        TellServer(fmt::format("ahead={}", passed.count()));
        UseDevice(device);
        client->LoadAuthInfo();
        Login();
    }

    static LocalData::UserIngameData const& Record() { return *LocalDataModel::Get<LocalData::UserIngameData>(); }

    bool EnterBattle()
    {
        auto const quest = Record().Running();
        if (!data::rt::HasMap(quest.type, quest.stageId))
            return bool(Await(client->BattleStart(1, 0, data::rt::OnlyBattleOf(quest.type, quest.stageId))));
        auto const map = Runtime().simulationData.GetSimulationMap(Master::QuestStageMaster::GetById(quest.stageId)->simulationId);
        auto const group = map->EnemyGroupInfo.front();
        return bool(Await(client->BattleStart(1, group->unitNum(), group->group.battleStageId)));
    }

    /// All that quests are paid with.
    static std::string Purse()
    {
        auto const& items = Runtime().itemData;
        std::string text = fmt::format("fuel {}, tickets {} and {}, hard tries {}", Runtime().userStatus.Stamina(), items.getItemNum(41),
                                       items.getItemNum(ServerConstants::Instance().questAlmighty), User().userStatus->challengesToday);
        for (auto const& quest : User().userMaterialQuestData.data)
            text += quest->times > 0 ? fmt::format(", quest {}: {}", quest->questId, quest->times) : "";
        return text;
    }

    std::string const content = folder + "/content";
};

TEST_F(ContentUpdate, AQuestThatIsGoneGivesBackAllThatItHasCost)
{
    ASSERT_TRUE(Await(client->EventStoryQuestStart(1001)));
    ASSERT_TRUE(Await(client->EventStoryQuestEnd()));
    int const material = Runtime().materialQuestData.quests.front().stages.front()->master.id;
    using namespace Master;
    struct { Task<Result> (QuestApi::*begin)(int); int stage; std::function<void()> takeOut; } const quests[] = {
        {&QuestApi::MainQuestStart, 4, [&] { TakeOut<QuestStageMaster>(&StageRecord::id, 4); }},
        {&QuestApi::MainQuestStart, 1, [&] { TakeOut<SimulationMapMaster>(&SimulationMapRecord::id, QuestStageMaster::GetById(1)->simulationId); }},
        {&QuestApi::TicketQuestStart, 1, [&] { TakeOut<TicketQuestStageMaster>(&TicketQuestStageRecord::id, 1); }},
        {&QuestApi::MaterialQuestStart, material, [&] { TakeOut<MaterialQuestStageMaster>(&MaterialQuestStageRecord::id, material); }},
        {&QuestApi::StartHive, 11, [&] { TakeOut<HiveStageMaster>(&HiveStageRecord::id, 11); }},
        {&QuestApi::EventQuestStart, 1002, [&] { TakeOut<EventMaster>(&EventRecord::id, 1); }}};
    for (auto const& [begin, stage, takeOut] : quests)
    {
        SCOPED_TRACE(stage);
        auto const before = Purse();
        data::rt::OrganizeInfo::SetSortie(1, 0);
        ASSERT_TRUE(Await((*client.*begin)(stage)));
        ASSERT_TRUE(EnterBattle());
        EXPECT_NE(Purse(), before);

        takeOut();
        Update();
        ASSERT_TRUE(Record().IsQuestRunning()) << "he is told at home";
        EXPECT_FALSE(data::rt::CanGoOn(Record().Running().type, stage));
        ASSERT_TRUE(Await(client->QuestEnd()));
        EXPECT_EQ(Purse(), before);
        Login();
        EXPECT_FALSE(Record().IsQuestRunning());
    }
}

TEST_F(ContentUpdate, ARepeatAndAnExpeditionThatAreGoneEndAndGiveBackWhatTheyHaveCost)
{
    constexpr int stage = 1101, expedition = 1;
    ASSERT_TRUE(Await(client->EventQuestStart(stage)));
    ASSERT_TRUE(EnterBattle());
    Pass(std::chrono::seconds(42));
    BattleOutcome const victory{.status = ResultStatus::Win, .goals = {{1, true}, {2, true}, {3, true}}, .clearTime = 4200};
    ASSERT_TRUE(Await(client->BattleEnd(victory)));
    auto const before = Purse();
    ASSERT_TRUE(Await(client->QuestBgBegin()));
    EXPECT_NE(Purse(), before);

    ASSERT_TRUE(Await(client->ExpeditionFinishAll()));
    int const fuel = Runtime().userStatus.Stamina();
    std::vector<int64_t> team;
    for (auto const& pilot : Runtime().characters | std::views::take(4))
        team.push_back(pilot->Id());
    ASSERT_TRUE(Await(client->ExpeditionEntry(expedition, team)));
    int const cost = fuel - Runtime().userStatus.Stamina();
    EXPECT_GT(cost, 0);

    TakeOut<Master::EventQuestStageMaster>(&Master::StageRecord::id, stage);
    TakeOut<Master::ExpeditionMaster>(&Master::ExpeditionRecord::id, expedition);
    Update();
    ASSERT_TRUE(Await(client->QuestBgInfo()));
    EXPECT_EQ(Runtime().backgroundRepeatData.state, data::rt::BackgroundRepeatState::RepeatBreak);
    ASSERT_TRUE(Await(client->QuestBgFinish()));

    EXPECT_FALSE(User().userExpeditionData.Get(expedition));
    ASSERT_TRUE(Await(client->MailInfo()));
    auto const letter = User().userMailData.First(&UserMail::itemType, ItemContainerType::Stamina);
    ASSERT_TRUE(letter);
    EXPECT_EQ(letter->amount, cost);
    ASSERT_TRUE(Await(client->MailRead({letter->id})));
    EXPECT_EQ(Purse(), before);
}

TEST_F(ContentUpdate, WhatIsGoneStaysUnseenAndComesBackWithItsContent)
{
    constexpr int item = 81;
    ASSERT_TRUE(Await(client->DebugMailSend({.itemId = {item, 11}, .itemCount = {1, 1}})));
    auto const mails = User().userMailData.data.size();
    auto const pilots = User().userCharacterData.data.size();
    auto const gone = Runtime().groups[0].units[0].character;
    ASSERT_TRUE(gone);

    TakeOut<Master::ItemMaster>(&Master::ItemRecord::id, item);
    TakeOut<Master::CharacterMaster>(&Master::CharacterRecord::characterId, gone->CharacterId());
    Update();
    EXPECT_EQ(User().userMailData.data.size(), mails - 1);
    EXPECT_EQ(User().userCharacterData.data.size(), pilots) << "he is still the player's";
    EXPECT_EQ(Runtime().characters.size(), pilots - 1);
    EXPECT_FALSE(Runtime().groups[0].units[0].character);
    EXPECT_TRUE(Runtime().groups[0].units[1].isValid());

    data::rt::OrganizeInfo::SetSortie(1, 0);
    EXPECT_TRUE(Await(client->MainQuestStart(1)));
    EXPECT_TRUE(EnterBattle()) << "with who is left";
}
