// What the game's windows don't offer, the server doesn't do either.
#include "PlayFixture.h"

#include "data/quest/NextSortie.h"
#include "data/quest/OrganizeInfo.h"
#include "data/quest/SortieData.h"
#include "master/shop/Gacha.h"

using namespace ziz;
using data::rt::ResultStatus;

struct RulesTest : PlayFixture
{
    RulesTest()
    {
        JoinAs("Far");
        auto const far = User().userStatus->id;
        Return("device");
        EXPECT_TRUE(Await(client->Follow(far)));
        Return("Far");
    }

    void Return(std::string const& to)
    {
        UseDevice(to);
        client->LoadAuthInfo();
        Login();
    }

    template <class Request>
    std::string Ask(std::string path, Request request)
    {
        auto const reply = Await(client->Post<ChangedRecords>(std::move(path), std::move(request), TakesRefusals));
        return reply.result.response->code;
    }

    template <class Request>
    bool Takes(std::string path, Request request) { return Ask(std::move(path), std::move(request)) == "I0000000"; }

    static int64_t Pilot(size_t number) { return User().userCharacterData.data.at(number)->id; }

    static int64_t ZurWith(bool isRare)
    {
        for (auto const& zur : Runtime().zurs)
            if ((zur->MasterRow().rarity >= Rarity::SR) == isRare)
                return zur->Id();
        return 0;
    }

    /// An event's battle with the first squad.
    void Win()
    {
        ASSERT_TRUE(Await(client->EventQuestStart(stage)));
        ASSERT_TRUE(Await(client->BattleStart(1, 0, battle)));
        Finish();
    }

    void Finish()
    {
        Pass(std::chrono::seconds(42));
        ASSERT_TRUE(Await(client->BattleEnd({.status = ResultStatus::Win, .goals = {{1, true}, {2, true}, {3, true}}, .clearTime = 4200})));
    }

    static constexpr int stage = 1101, battle = 521;
};

TEST_F(RulesTest, HoldForForgedRequests)
{
    ASSERT_TRUE(Await(client->ExpeditionFinishAll()));
    data::rt::OrganizeInfo::SetSortie(1, 0);
    Win();
    auto const own = SavedSquad(1);
    auto const lender = User().userFollowQuestData.followUserList.data.front()->userId;
    auto const follower = User().userFollowerData.followUserList.data.back();
    auto const place = User().userOrganizeData.First(&UserOrganize::organizeNumber, 3)->id;
    auto const status = *User().userStatus;
    auto const armed = User().userZurData.getById(status.unitZurId);
    ASSERT_TRUE(armed && armed->userWeaponId);
    auto const free = std::ranges::find_if(User().userWeaponData.data, [](auto const& weapon) {
        return !weapon->isLocked && !User().userZurData.First(&UserZur::userWeaponId, weapon->id);
    });
    ASSERT_NE(free, User().userWeaponData.data.end());

    struct
    {
        std::string_view rule;
        std::function<bool(bool isForged)> ask;
    } const cases[] = {
        {"a repeat needs the squad that has won", [&](bool isForged) {
             return Await(client->OrganizeSaveGroup(1, isForged ? LocalOrgs() : own)) && Await(client->QuestBgBegin());
         }},
        {"the last boss asks for a rare ZUR", [&](bool isForged) {
             auto const zur = ZurWith(!isForged);
             return Await(client->OrganizeSaveGroup(2, {{{Pilot(0), 0, zur, Runtime().GetZur(zur)->UserWeaponId()}}})) &&
                    Takes("bossrush/begin", BOSS_RUSH_BEGIN_REQ{4, 2});
         }},
        {"boss rushes have three levels", [&](bool isForged) {
             return Takes("bossrush/quest/setting/update", BOSS_RUSH_QUEST_SETTING_UPDATE_REQ{4, isForged ? 7777 : 100});
         }},
        {"nobody supports himself", [&](bool isForged) {
             return Takes("organize/update", ORGANIZE_UPDATE_REQ{{{.id = place, .organizeNumber = 3, .unitNumber = 1, .userCharacterId = Pilot(0),
                                                                   .supportUserCharacterId = Pilot(isForged ? 0 : 1)}}});
         }},
        {"nor when he is lent", [&](bool isForged) {
             return Takes("user/update", USER_UPDATE_UNIT{status.unitCharacterId, isForged ? status.unitCharacterId : 0, status.unitZurId});
         }},
        {"nobody borrows from himself", [&](bool isForged) {
             return Takes("quest/main/begin", QUEST_START_REQ{.stageId = 1, .organizeNumber1 = 1, .unitUserId = isForged ? status.id : lender});
         }},
        {"a ZUR that is lent keeps its weapon", [&](bool isForged) {
             return Takes("recycle/weapon", RECYCLE_WEAPON_REQ{{isForged ? armed->userWeaponId : (*free)->id}});
         }},
        {"an expedition is four", [&](bool isForged) {
             return Takes("expedition/entry", EXPEDITION_ENTRY_REQ{{{1, Pilot(0), Pilot(1), Pilot(2), isForged ? 0 : Pilot(3)}}});
         }},
        {"pilots have no other skins", [&](bool isForged) {
             return Takes("character/update", CHARACTER_UPDATE_REQ{{{.id = Pilot(0), .skinId = isForged ? std::optional(5) : std::nullopt}}});
         }},
        {"a follower stays who was here not long ago", [&](bool isForged) {
             if (!isForged)
                 Pass(std::chrono::days(3) + std::chrono::minutes(2));
             return Takes("friend/follower/kick", FRIEND_FOLLOWER_KICK_REQ{follower->userId});
         }}};
    for (auto const& [rule, ask] : cases)
    {
        EXPECT_FALSE(ask(true)) << rule;
        EXPECT_TRUE(ask(false)) << "as it should be: " << rule;
    }

    constexpr int gacha = 2, offer = 2;
    GACHA_NEW_EXCHANGE_REDEEM_REQ const redeem{gacha, offer};
    EXPECT_EQ(Ask("exchange/redeem", redeem), "E4000006") << "no points yet";
    Pass(std::chrono::ceil<std::chrono::seconds>(Master::GachaMaster::GetById(gacha)->EndDate() - ServerClock::NetworkDate()));
    EXPECT_EQ(Ask("exchange/redeem", redeem), "E4000000") << "they end with their draw";
}

TEST_F(RulesTest, WhatWasLentFightsOnAtTheCostOfThenAndIsRankedAsSuch)
{
    auto const found = Await(client->FindPlayer("Aki"));
    auto const& lender = *found->friend_.front();
    auto const sortie = NextSortie::Open(QuestType::Event, stage, {{1, 0}});
    sortie->Borrow(1, 2, {.characterId = lender.userCharacterId, .zurId = lender.userZurId, .isMercenary = true}, false);
    data::rt::OrganizeInfo::SetSortie(1, 0);
    int const used = User().userStatus->followUseCount;
    ASSERT_TRUE(Await(client->EventQuestStart(stage)));
    EXPECT_EQ(User().userStatus->followUseCount, used + 1);
    int const cost = Runtime().sortieData.getGroup(1)->Stamina(), fuel = Runtime().userStatus.Stamina();

    Return("device");
    ASSERT_TRUE(Await(client->UserDelete()));
    Return("Far");
    ASSERT_TRUE(Await(client->BattleStart(1, 0, battle)));
    EXPECT_EQ(Runtime().userStatus.Stamina(), fuel - cost);
    EXPECT_EQ(User().userStatus->followUseCount, used + 1);
    Finish();
    EXPECT_TRUE(Runtime().GetCharacter(lender.userCharacterId)) << "the results show the pilot, though his player is gone";

    auto const clears = Await(client->TimeAttackLatestClear(battle));
    ASSERT_FALSE(clears->ownLatestClear.empty());
    auto const& shown = clears->ownLatestClear.front().organizeInfo;
    EXPECT_EQ(shown.stamina, cost);
    ASSERT_EQ(shown.organizeView.size(), 4u);
    for (auto const& unit : shown.organizeView)
        EXPECT_EQ(unit.mercenary, unit.unitNumber == 2);
    EXPECT_FALSE(Await(client->QuestBgBegin())) << "nobody lends a unit for a repeat";
}
