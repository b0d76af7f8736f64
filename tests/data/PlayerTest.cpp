#include "data/GameDay.h"
#include "data/quest/SortieData.h"
#include "data/runtime/ItemContainer.h"
#include "data/runtime/MissionData.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerConstants.h"
#include "data/user/UserData.h"
#include "master/character/Stamina.h"
#include "master/event/Expedition.h"
#include "master/text/LoginBonus.h"

#include <gtest/gtest.h>

using namespace ziz;

namespace {

template <class Record, class Member>
std::shared_ptr<Record> With(int64_t id, Member Record::*member, int value)
{
    auto record = std::make_shared<Record>();
    record->id = id;
    record.get()->*member = value;
    return record;
}

template <class Table>
std::vector<int64_t> Ids(Table const& table)
{
    std::vector<int64_t> ids;
    for (auto const& record : table.data)
        ids.push_back(record->id);
    return ids;
}

}

TEST(PlayerTables, ReplaceTheSameRecordAndAddTheRest)
{
    UserCharacterData characters;
    characters.apend(With(0, &UserCharacter::exp, 1));
    EXPECT_EQ(Ids(characters), std::vector<int64_t>({1})) << "ids begin at 1";
    characters.Take({With(1, &UserCharacter::exp, 1), nullptr, With(7, &UserCharacter::exp, 2)});
    auto shown = characters.getById(7);
    characters.apend(With(7, &UserCharacter::exp, 3));
    characters.apend(With(0, &UserCharacter::exp, 4));
    EXPECT_EQ(Ids(characters), std::vector<int64_t>({1, 7, 8}));
    EXPECT_EQ(characters.getById(7)->exp, 3);
    EXPECT_EQ(shown->exp, 2) << "who shows the old record reads on";

    UserMissionData missions;
    missions.apend(With(4, &UserMission::missionId, 20));
    missions.apend(With(5, &UserMission::missionId, 20));
    EXPECT_EQ(Ids(missions), std::vector<int64_t>({5}));

    UserShopDiaPresentData presents;
    presents.apend(With(1, &UserShopDiaPresent::presentId, 3));
    auto present = presents.Get(3);
    auto received = With(2, &UserShopDiaPresent::presentId, 3);
    received->status = UserShopDiaPresent::Received;
    presents.apend(received);
    EXPECT_EQ(present->status, UserShopDiaPresent::Received) << "the shop goes on showing this record";
    EXPECT_EQ(Ids(presents), std::vector<int64_t>({1}));

    UserItemData items;
    items.addItem(7, 3);
    items.addItem(7, 3);
    ASSERT_EQ(items.data.size(), 1u);
    EXPECT_EQ(items.Get(7)->amount, 6);
}

TEST(PlayerTables, GiveWhatExpiresFirstAndWhatCameLast)
{
    auto const now = ServerClock::NetworkDate();
    UserItemExpireData stacks;
    for (int hours : {5, -1, 2})
    {
        auto stack = With(0, &UserItemExpire::itemId, 7);
        stack->amount = hours;
        stack->expireDate = ServerDate(now + std::chrono::hours(hours));
        stacks.apend(stack);
    }
    auto left = stacks.getItems(7);
    ASSERT_EQ(left.size(), 2u);
    EXPECT_EQ(left[0]->amount, 2);

    UserZurData zurs;
    for (int day : {1, 3, 3})
    {
        auto zur = With(0, &UserZur::zurId, 1000);
        zur->acquisitionDate = ServerDate(DateTime::At(2024, 5, day));
        zur->userWeaponId = day;
        zurs.apend(zur);
    }
    EXPECT_EQ(zurs.getByNew(1000)->id, 2);
    EXPECT_EQ(zurs.getByNew(1), nullptr);
    zurs.removeWeapons(std::array<int64_t, 1>{3});
    EXPECT_EQ(zurs.getById(1)->userWeaponId, 1);
    EXPECT_EQ(zurs.getById(3)->userWeaponId, 0);
}

struct StatusTest : testing::Test
{
    StatusTest()
    {
        ServerConstants constants;
        constants.secondPerStamina = 300;
        constants.secondPerMoneyDeposit = 60;
        ServerConstants::SetConstants(constants);
        levels.SetRecords({{.id = 1, .level = 1, .exp = 50, .moneyCollectMax = 100}, {.id = 2, .level = 2, .exp = 70, .totalExp = 50, .moneyCollectMax = 200}});
        charges.SetRecords({{1, 10}, {2, 20}, {3, 30}});
    }
    ~StatusTest() override { ServerConstants::SetConstants({}); }

    void Hold(int stamina, int overflow, int secondsAgo)
    {
        status->stamina = stamina;
        status->staminaOverflow = overflow;
        status->staminaTime = ServerDate(ServerClock::NetworkDate() - std::chrono::seconds(secondsAgo));
    }

    Master::PlayerExpMaster levels;
    Master::StaminaChargeRateMaster charges;
    data::rt::UserStatus status;
};

TEST_F(StatusTest, StaminaGrowsWithTimeUpToItsLimit)
{
    struct { int held, overflow, secondsAgo, stamina, span; } const cases[] = {
        {90, 0, 1000, 93, 100}, {100, 50, 1000, 150, 300}, {9990, 100, 0, 9999, 300}, {90, 0, 100'000, 100, 300}};
    for (auto const& [held, overflow, secondsAgo, stamina, span] : cases)
    {
        Hold(held, overflow, secondsAgo);
        EXPECT_EQ(status.Stamina(), stamina);
        EXPECT_NEAR(status.StaminaSpan(), span, 1);
    }
    ServerConstants::SetConstants({});
    Hold(90, 0, 1000);
    EXPECT_EQ(status.Stamina(), 90) << "before the server has told how fast it grows";
}

TEST_F(StatusTest, SpendingTakesWhatWouldBeLostFirst)
{
    struct { int held, overflow, secondsAgo, amount, stamina, left; } const cases[] = {
        {100, 50, 0, 30, 100, 20}, {100, 50, 0, 60, 90, 0}, {90, 0, 1000, 13, 80, 0}, {90, 0, 1000, 0, 93, 0}};
    for (auto const& [held, overflow, secondsAgo, amount, stamina, left] : cases)
    {
        Hold(held, overflow, secondsAgo);
        status.consumeStamina(amount);
        EXPECT_EQ(status->stamina, stamina);
        EXPECT_EQ(status->staminaOverflow, left);
    }

    Hold(50, 0, 250);
    for (int amount : {1, 2, 3})
        status.consumeStamina(amount);
    EXPECT_NEAR(status.StaminaSpan(), 250, 1) << "the next point comes no later for it";

    status->diaFree = 4;
    status->diaPaid = 20;
    status.consumeDia(10);
    EXPECT_EQ(status->diaFree, 0);
    EXPECT_EQ(status->diaPaid, 14);
    status->money = 300;
    EXPECT_EQ(status.consume(&data::user::UserStatus::money, 500), 0);
}

TEST_F(StatusTest, DerivesLevelDepositAndCharges)
{
    status->playerExp = 60;
    EXPECT_EQ(status.playerLevel(), 2);
    EXPECT_EQ(status.playerExpLevel(), 10);

    status->moneyDeposit = 10;
    status->moneyDepositUpdateTime = ServerDate(ServerClock::NetworkDate() - std::chrono::seconds(90));
    EXPECT_EQ(status.MoneyDeposit(), 11);
    status->moneyDeposit = 300;
    EXPECT_EQ(status.MoneyDeposit(), 300) << "what was collected stays, even above the limit";

    status->staminaChargeCount = 1;
    EXPECT_EQ(status.CalcStaminaChargeTotal(3), 20 + 30 + 30);

    status->addEventPoint(5, 10);
    status->addEventPoint(5, 10);
    EXPECT_EQ(status.GetEventPoint(5), 20);
    EXPECT_EQ(status.GetEventPoint(6), 0);
}

TEST(SortieSquads, KeepWhatTheMapGivesThem)
{
    Master::SimulationMassRecord const gift{.stageGimmickType = SimulationStageGimmickType::PlayerStrengthen, .playerUnitZur_Hp = 10};
    Master::SimulationMassRecord const plain{.playerUnitZur_Hp = 5};
    data::rt::SortiePlayerGroup squad;
    for (auto const* square : {&gift, &plain, &gift})
        squad.AddStrength(*square);
    EXPECT_EQ(squad.Bonus(&Master::SimulationMassRecord::playerUnitZur_Hp), 20);
}

TEST(GameDays, BeginAtFour)
{
    auto const sunday = DateTime::At(2024, 5, 5, 4);
    auto const beforeSunday = DateTime::At(2024, 5, 5, 3, 59);
    EXPECT_EQ(DailyNextTime(beforeSunday), sunday);
    EXPECT_EQ(WeeklyNextTime(beforeSunday), sunday);
    EXPECT_EQ(WeeklyNextTime(sunday), DateTime::At(2024, 5, 12, 4));

    auto const newYear = DateTime::At(2024, 1, 1, 3, 59);
    EXPECT_EQ(DailyNextTime(newYear), DateTime::At(2024, 1, 1, 4));
    EXPECT_EQ(MonthlyNextTime(newYear), DateTime::At(2024, 1, 1, 4));
    EXPECT_EQ(MonthlyNextTime(DateTime::At(2024, 12, 1, 4)), DateTime::At(2025, 1, 1, 4));
}

TEST(RuntimeModel, FindsThePlayersUnitsAndThoseLentToHim)
{
    Master::CharacterMaster characters;
    characters.SetRecords({{.id = 1, .characterId = 1001, .exceedLimitStage = 1}});
    auto& user = UserData::CreateInstance();
    user.userCharacterData.Take({With(10, &UserCharacter::characterId, 1001)});
    user.userFollowerData.followCharacterList.Take({With(20, &UserCharacter::characterId, 1001), With(21, &UserCharacter::characterId, 5)});

    auto& runtime = RuntimeData::CreateInstance();
    runtime.CharacterInitialize();
    auto own = runtime.GetCharacter(10);
    EXPECT_EQ(own, runtime.characters.at(0));
    EXPECT_EQ(own->MasterData()->characterId, 1001);
    EXPECT_EQ(runtime.GetCharacter(20)->UserData(), user.userFollowerData.followCharacterList.getById(20));
    EXPECT_EQ(runtime.GetCharacter(21), nullptr) << "no such pilot is known";
    EXPECT_EQ(runtime.GetCharacter(0), nullptr);

    runtime.CharacterInitialize();
    EXPECT_NE(runtime.GetCharacter(10), own);
    EXPECT_EQ(own->Id(), 10);
    RuntimeData::DeleteInstance();
    UserData::DeleteInstance();
}

TEST(LoginBonuses, StandByImportanceAndByWhatEndsFirstForThePlayer)
{
    Master::LoginBonusMaster bonuses;
    Master::LoginBonusRewardMaster rewards;
    bonuses.SetRecords({{.id = 1}, {.id = 2}, {.id = 3, .displayOrder = 1}, {.id = 4}});
    auto& user = UserData::CreateInstance();
    for (auto const& [id, day] : {std::pair(1, 10), std::pair(2, 20), std::pair(3, 30)})
        user.userLoginBonusData.apend(std::make_shared<UserLoginBonus>(id, ServerDate(), ServerDate(DateTime::At(2024, 5, day))));

    std::vector<int> shown;
    for (auto const& bonus : data::rt::LoginBonuses({}))
        shown.push_back(bonus.master.id);
    EXPECT_EQ(shown, std::vector({3, 1, 2}));
    UserData::DeleteInstance();
}

struct ItemsTest : testing::Test
{
    ItemsTest()
    {
        items.SetRecords({{.id = 1, .itemKind = ItemKind::ExpAdd},
                          {.id = 2, .itemKind = ItemKind::Stamina, .expireType = ItemExpireType::Span},
                          {.id = 3, .itemKind = ItemKind::Fragment, .param_1 = 1000, .param_2 = 10}});
        auto& user = UserData::CreateInstance();
        for (auto [amount, hours] : {std::pair(4, 2), std::pair(3, 1), std::pair(5, 2), std::pair(9, -1)})
        {
            auto stack = With(0, &UserItemExpire::itemId, 2);
            stack->amount = amount;
            stack->expireDate = ServerDate(now + std::chrono::hours(hours));
            user.userItemExpireData.apend(stack);
        }
        box.Init();
    }
    ~ItemsTest() override { UserData::DeleteInstance(); }

    Master::ItemMaster items;
    DateTime const now = ServerClock::NetworkDate();
    data::rt::ItemData box;
};

TEST_F(ItemsTest, ListEveryItemAndApartWhatExpiresApart)
{
    std::vector<std::pair<int, int>> listed;
    for (auto const& item : box.GetItemAll())
        listed.emplace_back(item->itemId(), item->amount());
    EXPECT_EQ(listed, (std::vector<std::pair<int, int>>{{1, 0}, {2, 3}, {2, 9}, {3, 0}}));
    EXPECT_EQ(box.getItemNum(2), 12);

    EXPECT_FALSE(box.UpdateCheck());
    EXPECT_EQ(box.GetItem(99), nullptr);
}

TEST_F(ItemsTest, AreSpentStackByStack)
{
    auto later = box.getItems(ItemKind::Stamina).at(1);
    auto shares = later->getItemArray(5);
    ASSERT_EQ(shares.size(), 2u);
    EXPECT_EQ(shares[0].userItemId, 1);
    EXPECT_EQ(shares[0].amount, 4);
    EXPECT_EQ(shares[1].amount, 1);

    EXPECT_EQ(later->consume(5), 4);
    EXPECT_EQ(later->consume(10), 0);
    EXPECT_EQ(box.getItemNum(2), 3);
}

TEST_F(ItemsTest, HaveNamesWhateverTheyAre)
{
    using data::rt::ItemContainer;
    EXPECT_EQ(ItemContainer(ItemContainerType::Money, 0, 5).Name(), "資金");
    EXPECT_EQ(ItemContainer(ItemContainerType::Item, 99, 1).Name(), "itemId(99)");
    EXPECT_EQ(ItemContainer(ItemContainerType::None, 0, 0).Name(), "");
}

TEST_F(ItemsTest, ExpeditionsAreListedBeforeTheyOpen)
{
    Master::ExpeditionMaster expeditions;
    expeditions.SetRecords({{.id = 1, .questId = 11}, {.id = 2, .questId = 12}, {.id = 3}});
    auto& user = *UserData::Instance();
    auto stage = With(1, &UserQuestStage::stageId, 11);
    stage->cleared = true;
    user.userQuestStageData.apend(stage);
    auto running = With(5, &UserExpedition::expeditionId, 2);
    running->status = UserExpedition::Expedition;

    user.userExpeditionData.Take({running});
    std::vector<int> states;
    for (auto const& expedition : user.userExpeditionData.data)
        states.push_back(expedition->status);
    EXPECT_EQ(states, std::vector<int>({UserExpedition::Waiting, UserExpedition::Expedition, UserExpedition::None}));
}

TEST(RuntimeModel, AStageEndsWhereItsHighestLevelBegins)
{
    Master::CharacterExpMaster levels;
    levels.SetRecords({{.id = 1, .expId = 1, .level = 1, .exp = 100, .totalExp = 0},
                       {.id = 2, .expId = 1, .level = 2, .exp = 200, .totalExp = 100},
                       {.id = 3, .expId = 1, .level = 3, .exp = 300, .totalExp = 300}});
    Master::CharacterRecord const stage{.characterId = 1001, .levelMax = 2, .expId = 1};
    data::rt::Character pilot;
    pilot.Init(With(1, &UserCharacter::characterId, 1001), &stage);

    struct { int gain; int level; float share; } const cases[] = {{0, 1, 0}, {50, 1, 0.5f}, {100, 2, 0}, {9999, 2, 0}};
    for (auto const& [gain, level, share] : cases)
    {
        auto const reached = pilot.calcExp(0, gain);
        EXPECT_EQ(reached.afterLevel, level) << gain;
        EXPECT_EQ(reached.amount, share) << gain;
    }
}

TEST(RuntimeModel, UnitsHaveWhatTheirMasterRowSaysUntilTheyHaveTheirOwn)
{
    Master::CharacterRecord const pilot{.characterId = 1001, .characterSkillId = 101};
    data::rt::Character character;
    auto record = With(1, &UserCharacter::characterId, 1001);
    character.Init(record, &pilot);
    EXPECT_EQ(character.CharacterSkillId(), 101);
    record->characterSkillId = 102;
    EXPECT_EQ(character.CharacterSkillId(), 102);

    struct { std::string_view text; std::vector<int> categories; } const cases[] = {{"3, 5,12", {3, 5, 12}}, {"3,,5", {}}, {"", {}}};
    for (auto const& [text, categories] : cases)
    {
        Master::ZurRecord const row{.categoryString = std::string(text)};
        data::rt::ZUR zur;
        zur.Init(nullptr, &row);
        EXPECT_EQ(zur.categories(), categories) << text;
    }
}
