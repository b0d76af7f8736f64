#include "data/guide/Figures.h"
#include "data/guide/GachaPrice.h"
#include "data/guide/PropertyGroups.h"
#include "data/guide/Routes.h"
#include "data/guide/SkillPage.h"
#include "data/guide/StageEnemies.h"
#include "data/quest/EventData.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/StoryData.h"
#include "data/quest/StoryGroups.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerConstants.h"
#include "data/user/UserData.h"
#include "master/MasterDefinition.h"
#include "master/event/Hive.h"

#include <gtest/gtest.h>

using namespace ziz;
using data::rt::Route, data::rt::RoutesTo;

TEST(Figures, AreCutNotRounded)
{
    struct { float value; std::string_view property, status; } const cases[] = {
        {5, "+5.00", "5.00"}, {2.3f, "+2.30", "2.30"}, {5.678f, "+5.67", "5.67"}, {12.34f, "+12.3", "12.34"}, {99.99f, "+99.9", "99.99"},
        {100, "+100", "100.00"}, {150.9f, "+150", "150.90"}, {-3.456f, "-3.45", "-3.45"}, {-250.5f, "-250", "-250.50"}};
    for (auto const& [value, property, status] : cases)
    {
        EXPECT_EQ(data::rt::PropertyFigure(value), property);
        EXPECT_EQ(data::rt::StatusFigure(value), status);
    }
}

struct Guide : testing::Test
{
    Guide()
    {
        user = &UserData::CreateInstance();
        runtime = &RuntimeData::CreateInstance();
    }
    ~Guide() override
    {
        RuntimeData::DeleteInstance();
        UserData::DeleteInstance();
    }

    static std::vector<std::string> Texts(std::vector<Route> const& routes)
    {
        std::vector<std::string> texts;
        for (auto const& route : routes)
            texts.push_back(fmt::format("{} {}{}", route.kindName, route.name, route.isOpen ? "" : " closed"));
        return texts;
    }

    Master::Tables const tables = Master::NewMasters();
    UserData* user;
    RuntimeData* runtime;
};

TEST_F(Guide, LeadsToWhereThingsAreHad)
{
    using enum ItemContainerType;
    Master::ItemMaster::Instance().SetRecords({{.id = 7}, {.id = 8, .itemKind = ItemKind::GachaTicket}, {.id = 21000}});
    Master::ZurMaster::Instance().SetRecords({{.id = 1, .zurId = 1000, .exceedLimitStage = 1, .rerollItemId = 21000}});
    Master::WeaponMaster::Instance().SetRecords({{.id = 1001, .dictionaryNumber = 5}});
    Master::QuestStageMaster::Instance().SetRecords({{.id = 1, .stageNumber = 1, .subtitle = "first"}, {.id = 2, .stageNumber = 1, .difficulty = int(Difficulty::Hard), .subtitle = "second"}});
    Master::TicketQuestStageMaster::Instance().SetRecords({{.id = 3, .subTitle = "ticket"}});
    Master::GachaMaster::Instance().SetRecords({{{"2020-01-01", "2090-01-01"}, 1, 0, {}, {}, {}, 0, 0, 0, 0, "draw"}, {{"2020-01-01", "2021-01-01"}, 2}});
    Master::ObtainMaster::Instance().SetRecords(
        {{1, Item, 7, {{ObtainKind::Drop, {{1}, {99}}}, {ObtainKind::Reward, {{2}}}, {ObtainKind::TicketDrop, {{3}}}}},
         {2, Item, 8, {{ObtainKind::Drop, {{1}}}}},
         {3, Zur, 1000, {{ObtainKind::Gacha, {{1}, {2}}}}},
         {4, Item, 21000, {{ObtainKind::Drop, {{1}}}}},
         {5, Weapon, 5, {{ObtainKind::Drop, {{1, 1, 5}, {2, 1, 9}}}}}});
    runtime->questMainData.Reload();
    auto mail = std::make_shared<UserMail>();
    mail->itemType = Item;
    mail->itemId = 7;
    user->userMailData.apend(mail);

    using Lines = std::vector<std::string>;
    EXPECT_EQ(Texts(RoutesTo({Item, 7, 1})), Lines({"クリア報酬 second", "ドロップ first", "ドロップ ticket closed", "配布 BOX"}));
    EXPECT_EQ(Texts(RoutesTo({Item, 8, 1})), Lines()) << "tickets for gachas are a gift";
    EXPECT_EQ(Texts(RoutesTo({Zur, 1000, 1})), Lines({"ドロップ(欠片) first", "召集(付属) draw"}));
    EXPECT_EQ(Texts(RoutesTo({Money, 0, 1})), Lines());

    auto const weapons = RoutesTo({Weapon, 1001, 1, 1, 5});
    ASSERT_EQ(weapons.size(), 2u);
    EXPECT_EQ(weapons[0].levels, Route::Levels::Same);
    EXPECT_EQ(weapons[1].levels, Route::Levels::Higher);
    EXPECT_EQ(RoutesTo({Weapon, 1001, 1})[0].levels, Route::Levels::None) << "no levels were asked for";
}

TEST_F(Guide, LeadsToClearedFloorsOfTowers)
{
    using enum ItemContainerType;
    Master::ItemMaster::Instance().SetRecords({{.id = 7}});
    Master::HiveStageMaster::Instance().SetRecords(
        {{.id = 1, .hiveId = 1, .stageNumber = 1, .subTitle = "cleared"}, {.id = 2, .hiveId = 1, .stageNumber = 2, .subTitle = "next"}});
    Master::ObtainMaster::Instance().SetRecords({{1, Item, 7, {{ObtainKind::HiveDrop, {{1}, {2}}}}}});
    user->userHiveData.apend(std::make_shared<UserHive>(UserHive{.id = 1, .hiveId = 1, .arrivalStageId = 2}));

    EXPECT_EQ(Texts(RoutesTo({Item, 7, 1})), std::vector<std::string>({"ドロップ cleared", "ドロップ next closed"}));
}

TEST_F(Guide, TellsTheLevelsOfEnemies)
{
    Master::EnemyMaster::Instance().SetRecords({{.id = 1, .illustSetId = 1}, {.id = 2, .illustSetId = 1}, {.id = 3, .illustSetId = 3}});
    std::vector<Master::StageEnemyRecord> const listed{{.enemyId = 1}, {.enemyId = 3, .isUnknown = true}, {.enemyId = 99}};
    std::vector<Master::BattleEnemyRecord> const fighting{{.enemyId = 1, .enemyLevel = 12}, {.enemyId = 2, .enemyLevel = 8}, {.enemyId = 1, .enemyLevel = 15}};
    auto const levels = [&](int level) {
        std::vector<std::string> texts;
        for (auto const& enemy : data::rt::EnemiesOfStage({&listed[0], &listed[1], &listed[2]}, {&fighting[0], &fighting[1], &fighting[2]}, level))
            texts.push_back(fmt::format("{}: {} to {}{}", enemy.enemy->id, enemy.lowestLevel, enemy.highestLevel, enemy.isUnknown ? "?" : ""));
        return texts;
    };
    using Lines = std::vector<std::string>;
    EXPECT_EQ(levels(0), Lines({"1: 8 to 15", "3: 0 to 0?"})) << "2 looks like 1";
    EXPECT_EQ(levels(30), Lines({"1: 30 to 30", "3: 0 to 0?"}));
}

TEST_F(Guide, ChargesTicketsBeforeIngots)
{
    ServerConstants constants;
    constants.gachaTicket1 = 61;
    ServerConstants::SetConstants(constants);
    Master::ItemMaster::Instance().SetRecords({{.id = 61}});
    Master::GachaRecord row;
    row.price = 300;
    user->userStatus->diaFree = 2500;
    runtime->userStatus.reload();

    struct { GachaBillingType billing; int tickets, draws; int64_t cost, held; bool isTicket, canPay; } const cases[] = {
        {GachaBillingType::Dia, 0, 1, 300, 2500, false, true},   {GachaBillingType::Dia, 0, 10, 3000, 2500, false, false},
        {GachaBillingType::Dia, 9, 1, 1, 9, true, true},         {GachaBillingType::Dia, 9, 10, 3000, 2500, false, false},
        {GachaBillingType::Dia, 12, 10, 10, 12, true, true},     {GachaBillingType::DiaPaid, 12, 1, 300, 0, false, false},
        {GachaBillingType::Ticket, 1, 10, 1, 1, true, true},     {GachaBillingType::Free, 0, 10, 0, 0, false, true}};
    for (auto const& [billing, tickets, draws, cost, held, isTicket, canPay] : cases)
    {
        user->userItemData = {};
        if (tickets > 0)
            user->userItemData.addItem(61, tickets);
        runtime->itemData.Init();
        row.billingType = billing;
        auto const price = PriceOf(data::rt::Gacha(row, {}, {}), draws);
        EXPECT_EQ(std::tuple(price.cost, price.held, price.IsTicket(), price.CanPay()), std::tuple(cost, held, isTicket, canPay))
            << int(billing) << " " << tickets << " " << draws;
    }
    ServerConstants::SetConstants({});

    row.billingType = GachaBillingType::Ticket;
    row.ticketId = 61;
    row.specialTicketId = 62;
    EXPECT_EQ(data::rt::DrawCounts(row, 62), std::vector{10}) << "the special ticket counts, not the usual one";
}

TEST_F(Guide, LeavesOutPropertiesThatAreNotThere)
{
    Master::RandomPropertyMaster::Instance().SetRecords({{.id = 5}});
    EXPECT_EQ(data::rt::PropertiesOf({0, 5, 7}).size(), 1u);
}

TEST_F(Guide, SaysSomethingOfEachLevelOfASkill)
{
    Master::CharacterSkillRecord skill;
    skill.skillId = skill.level = 1;
    skill.rank = 2;
    skill.descriptionId = 5;
    Master::CharacterSkillMaster::Instance().SetRecords({skill});
    Master::CharacterSkillDescriptionMaster::Instance().SetRecords({{.id = 1, .descriptionId = 5, .rank = 2, .level = 3, .description = "its own"},
                                                                    {.id = 2, .descriptionId = 5, .rank = 1, .level = 1, .description = "the first"}});
    EXPECT_EQ(PageOf(data::rt::SkillSlot::PilotSkill, 1, 2, 3).description, "its own");
    EXPECT_EQ(PageOf(data::rt::SkillSlot::PilotSkill, 1, 2, 4).description, "the first");
}

TEST_F(Guide, SortsPropertiesUnderTheirEntries)
{
    Master::RandomPropertyMaster::Instance().SetRecords({{.id = 1, .parameterId = 5, .value1 = 3, .value2 = 1}, {.id = 2, .parameterId = 5, .value1 = 7.5f, .value2 = 2},
                                                         {.id = 3, .parameterId = 5, .value1 = -1, .value2 = 0}, {.id = 4, .parameterId = 6, .value1 = 1}});
    Master::RandomPropertyDictMaster::Instance().SetRecords({{5, 2, 2, "second", 2, "<min値>～<max値>"}, {5, 2, 1, "first", 1, "<min値>～<max値>"}, {9, 0, 0, "none", 0, ""}});
    Master::RandomPropertyTableRecord const rows[] = {{1, 1, 1, 1}, {2, 1, 2, 1}, {3, 1, 3, 1}, {4, 1, 4, 1}};
    auto const groups = data::rt::PropertyGroupsOf({&rows[0], &rows[1], &rows[2], &rows[3]});
    ASSERT_EQ(groups.size(), 2u);
    EXPECT_EQ(groups[0].Name(), "first");
    EXPECT_EQ(groups[0].Description(), "-1～+3");
    EXPECT_EQ(groups[1].Description(), "-1～+7.5");
}

TEST_F(Guide, KeepsStoriesTogetherThatAreReadInOneGo)
{
    using enum StoryQuestKind;
    Master::QuestStageMaster::Instance().SetRecords({{.id = 1, .chapterId = 1, .stageNumber = 1}, {.id = 2, .chapterId = 1, .stageNumber = 2}});
    runtime->questMainData.Reload();
    runtime->questMainData.getQuestStageById(1)->progress->cleared = true;
    Master::StoryRecord const stories[] = {
        {.id = 1, .questKind = MainQuest, .questId = 1}, {.id = 2, .parentId = 1, .questKind = MainQuest, .questId = 2},
        {.id = 3, .isMiniAdv = true, .questKind = MainQuest, .questId = 1}, {.id = 4, .questKind = MainQuest, .questId = 2},
        {.id = 5, .questKind = EventQuest, .eventId = 7}, {.id = 6, .parentId = 5, .questKind = EventQuest, .eventId = 7},
        {.id = 8, .questKind = EventQuest, .eventId = 7}};
    for (auto const& story : stories)
        runtime->storyData.Stories.push_back({story});
    user->userEventStoryId = {8, 5, 6, 99};

    auto const ids = [](std::vector<data::rt::StoryGroup> const& groups) {
        std::string text;
        for (auto const& group : groups)
            for (auto const* story : group.stories)
                text += fmt::format("{}{}", story == group.stories.front() ? " " : "+", story->id);
        return text;
    };
    EXPECT_EQ(ids(data::rt::MainStoryGroups()), " 1+2");
    EXPECT_EQ(ids(data::rt::EventStoryGroups()), " 8 5+6");
}
