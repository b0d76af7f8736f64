// A player's records, from a server that knows the game's tables.
#include "ApiFixture.h"

#include "api/LoginSequence.h"
#include "api/AccountRecords.h"
#include "api/ProtocolRecords.h"
#include "api/SyncRecords.h"
#include "data/runtime/RuntimeData.h"
#include "master/MasterDefinition.h"
#include "platform/Json.h"
#include "utility/Hash.h"

#include <thread>

using namespace ziz;

namespace {

struct UnitChoice
{
    int64_t unitCharacterId = 0;
    FIELDS(UnitChoice, unitCharacterId)
};

}

struct PlayerTest : ApiFixture
{
    PlayerTest()
    {
        auto content = std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "content";
        server.emplace(GameServerProcess::Options{.data = folder + "/server", .content = content});
        SystemModel::Instance().SetApiUrl(server->ApiUrl());
    }

    ~PlayerTest() override
    {
        RuntimeData::DeleteInstance();
        UserData::DeleteInstance();
    }

    Master::Tables const masters = Master::NewMasters();
};

TEST_F(PlayerTest, BeginsWithAFewUnitsAndAReadySquad)
{
    Join();
    ASSERT_FALSE(IsGivenUp(LoginSequence::UserLogin()));
    auto& user = *UserData::Instance();
    EXPECT_EQ(user.userStatus->playerName, "Aki");
    EXPECT_EQ(user.userCharacterData.data.size(), 6u);
    EXPECT_EQ(user.userZurData.data.size(), 6u);
    EXPECT_EQ(user.userWeaponData.data.size(), 8u);
    EXPECT_EQ(user.userOrganizeData.data.size(), 40u);
    EXPECT_EQ(user.userCharacterDictionaryData.data.size(), 6u);
    EXPECT_FALSE(user.userMissionData.data.empty());
    EXPECT_FALSE(user.shopLineup.packProduct.empty());
    EXPECT_FALSE(user.currentEvents.empty());

    std::set<int64_t> weapons;
    for (auto const& place : user.userOrganizeData.Where(&UserOrganize::organizeNumber, 1))
    {
        ASSERT_TRUE(place->isValid());
        ASSERT_TRUE(user.GetCharacter(place->userCharacterId));
        EXPECT_TRUE(user.GetWeapon(user.GetZur(place->userZurId)->userWeaponId));
        weapons.insert(user.GetZur(place->userZurId)->userWeaponId);
    }
    EXPECT_EQ(weapons.size(), 4u);
}

TEST_F(PlayerTest, CanOnlyShowUnitsOfHisOwn)
{
    Join();
    ASSERT_FALSE(IsGivenUp(LoginSequence::UserLogin()));
    UnitChoice foreign{UserData::Instance()->userCharacterData.data.at(1)->id};

    UseDevice("other device");
    Join("Eve");
    ASSERT_FALSE(IsGivenUp(LoginSequence::UserLogin()));
    UnitChoice own{UserData::Instance()->userCharacterData.data.at(1)->id};
    EXPECT_NE(own.unitCharacterId, foreign.unitCharacterId);
    EXPECT_TRUE(Await(client->Post<NO_CONTENT>("user/update", own)));
    EXPECT_FALSE(Await(client->Post<NO_CONTENT>("user/update", foreign)));
    ASSERT_TRUE(Await(client->UserInfo()));
    EXPECT_EQ(UserData::Instance()->userStatus->unitCharacterId, own.unitCharacterId);
}

TEST_F(PlayerTest, FetchesTheMasterFilesThatTheStartDataNames)
{
    ASSERT_TRUE(Await(client->AppInit()));
    auto& system = SystemModel::Instance();
    ASSERT_FALSE(system.masterInfo.empty());
    auto const& file = system.masterInfo.front();
    auto url = fmt::format("{}/{}/{}", system.urls.master, system.masterVersion, file.fileName);
    auto reply = Await(SendHttp({.url = url + "?v=" + file.hash}));
    EXPECT_EQ(Sha256(reply.body), file.hash);
    EXPECT_EQ(Await(SendHttp({.url = system.urls.master + "/1/list.json"})).status, 404) << "only what is listed";
}

TEST_F(PlayerTest, ManyAtOnceGetTheirOwnRecords)
{
    constexpr int players = 200;
    std::atomic<int> served = 0;
    auto play = [&](int number) {
        httplib::Client http(server->Url());
        http.set_read_timeout(60);
        auto ask = [&]<class Answer>(std::string const& path, auto const& content, std::string const& token, Answer) {
            auto reply = http.Post("/api/v1/" + path, {{"x-token", token}}, ToJson(Content<std::decay_t<decltype(content)>>{content}), "application/json");
            return reply ? FromJson<Content<Answer>>(reply->body).content : Answer();
        };
        auto const name = fmt::format("P{}", number);
        std::string const password(32, 'a');
        auto added = ask("user/add", USER_ADD_REQ{.playerName = name, .password = password}, "", USER_ADD_RES());
        auto login = ask("user/login", USER_LOGIN_REQ{.playerId = added.playerId, .password = password}, "", USER_LOGIN_RES());
        auto info = ask("user/info", NO_CONTENT(), login.token, USER_INFO_RES());
        auto units = ask("character/info", NO_CONTENT(), login.token, CHARACTER_INFO_RES());
        served += info.userStatusData && info.userStatusData->playerName == name && units.userCharacterData.size() == 6;
    };
    {
        std::vector<std::jthread> threads;
        for (int number = 0; number < players; ++number)
            threads.emplace_back(play, number);
    }
    EXPECT_EQ(served, players);
}
