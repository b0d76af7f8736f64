#include "ApiFixture.h"

#include "api/ContentCipher.h"
#include "api/LoginSequence.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerClock.h"
#include "master/MasterDefinition.h"

using namespace ziz;

/// A server that says what the test wants it to.
struct SyncTest : ApiFixture
{
    SyncTest()
    {
        peer.Post("/api/v1/(.*)", [this](httplib::Request const& request, httplib::Response& response) {
            std::string const path = request.matches[1];
            asked.push_back(path);
            auto answer = answers.find(path);
            auto content = answer == answers.end() ? "{}" : answer->second;
            auto code = content.empty() ? "E4000001" : "I0000000";
            if (content.empty())
                content = "{}";
            if (request.has_header("x-debug-crypt"))
                content = fmt::format("\"{}\"", ContentCipher::Encrypt(content, refreshToken));
            response.set_content(fmt::format(R"({{"code":"{}","timestamp":"{}","content":{}}})", code, ServerClock::ToText(DateTime::Now()), content),
                                 "application/json");
        });
        peer.set_keep_alive_max_count(1);  // else it ends only after a while
        auto port = peer.bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { peer.listen_after_bind(); });
        SystemModel::Instance().SetApiUrl(fmt::format("http://127.0.0.1:{}/api", port));
        auto nextHour = ServerClock::ToText(DateTime::Now() + std::chrono::hours(1));
        client->SetToken("token", refreshToken, nextHour);
        answers["user/login"] = fmt::format(R"({{"token":"new","refreshToken":"{}","tokenExpiration":"{}","tutorialStep":100}})", refreshToken, nextHour);
        UserData::CreateInstance();
    }

    ~SyncTest() override
    {
        peer.stop();
        thread.join();
        RuntimeData::DeleteInstance();
        UserData::DeleteInstance();
    }

    Master::Tables const masters = Master::NewMasters();
    std::string const refreshToken = "0123456789abcdef0123456789abcdef";
    std::map<std::string, std::string> answers;  ///< an empty one is a refusal
    std::vector<std::string> asked;
    httplib::Server peer;
    std::thread thread;
};

TEST_F(SyncTest, AsksForEverythingInOrderAndKeepsWhatIsRefused)
{
    answers = {{"user/info", R"({"userStatusData":{"id":7,"playerName":"Aki","linkedGoogle":true,"money":500}})"},
               {"item/info", R"({"userItemData":[{"id":1,"itemId":3,"amount":2},null]})"},
               {"character/info", R"({"userCharacterData":[{"id":10,"characterId":1001}]})"},
               {"friend/random", R"({"friend":[{"userId":20}],"userCharacterData":[{"id":21,"userId":20}]})"},
               {"dict/info", R"({"userDictExtendedWeapon":[{"masterId":1}],"userDictUniqueExtendedWeapon":[{"masterId":2}]})"},
               {"mail/info", ""},
               {"exchange/expired", "{}"}};
    Master::CharacterRecord pilot;
    pilot.characterId = 1001;
    pilot.exceedLimitStage = 1;
    Master::CharacterMaster::Instance().SetRecords({pilot});
    auto& user = *UserData::Instance();
    user.userMailData.apend(std::make_shared<UserMail>());
    auto& runtime = RuntimeData::CreateInstance();

    EXPECT_FALSE(IsGivenUp(client->UpdateUserData()));

    std::vector<std::string> const order = {
        "user/info", "item/info", "character/info", "zur/info", "weapon/info", "organize/info", "dict/info", "friend/info",
        "friend/random", "quest/info", "mail/info", "expedition/info", "event/info", "event/quest/info", "mission/info",
        "shop/billing/info", "shop/pack/info", "shop/money/info", "shop/subscription/info", "shop/utility/info", "shop/point/info",
        "info/advertise", "quest/bgInfo", "exchange/expired"};
    EXPECT_EQ(asked, order);
    EXPECT_EQ(runtime.userStatus->money, 500);
    EXPECT_EQ(runtime.characters.size(), 1u);
    EXPECT_EQ(client->account.name, "Aki");
    EXPECT_TRUE(client->account.isLinkedGoogle);
    EXPECT_EQ(user.userItemData.data.size(), 1u);
    EXPECT_EQ(user.userExtendedWeaponDictionaryData.data.size(), 2u);
    EXPECT_EQ(user.userMailData.data.size(), 1u) << "a refusal changes nothing";
    EXPECT_TRUE(user.GetCharacter(21)) << "of a player who lends it";

    asked.clear();
    ASSERT_TRUE(Await(client->FriendRandom()));
    EXPECT_TRUE(asked.empty()) << "it was asked a moment ago";
}

TEST_F(SyncTest, ALateReplyDoesNotReachTheNextLogin)
{
    answers = {{"item/info", R"({"userItemData":[{"id":1,"itemId":3,"amount":2}]})"}};
    auto late = client->ItemInfo();
    UserData::CreateInstance();
    EXPECT_EQ(Await(late).code, ResultCode::Cancel);
    EXPECT_TRUE(UserData::Instance()->userItemData.data.empty());
}

TEST_F(SyncTest, ALoginBeginsWithNothingOfTheLast)
{
    answers["user/info"] = R"({"userStatusData":{"id":7,"money":500}})";
    UserData::Instance()->userMailData.apend(std::make_shared<UserMail>());
    EXPECT_FALSE(IsGivenUp(LoginSequence::UserLogin()));
    EXPECT_EQ(asked.front(), "user/login");
    EXPECT_EQ(asked.back(), "quest/running");
    EXPECT_EQ(RuntimeData::Instance()->userStatus->money, 500);
    EXPECT_TRUE(UserData::Instance()->userMailData.data.empty());

    answers["user/login"] = "";
    EXPECT_TRUE(IsGivenUp(LoginSequence::UserLogin()));
    EXPECT_EQ(asked.back(), "user/login");
    EXPECT_FALSE(RuntimeData::Instance());
}

TEST_F(SyncTest, LinksASignInThatTakesNobodyOver)
{
    answers["apple/transfer"] = R"({"playerId":"another","isTransferred":false})";
    EXPECT_TRUE(Await(client->SnsTransfer(SnsKind::Apple, {})));
    EXPECT_TRUE(client->account.isLinkedApple);
    EXPECT_EQ(asked, (std::vector<std::string>{"apple/transfer", "user/login"}));
    EXPECT_NE(LocalDataModel::Get<LocalData::UserIdData>()->userId, "another");

    answers["apple/transfer/preview"] = "";
    EXPECT_EQ(Await(client->SnsTransferPreview(SnsKind::Apple, {})).code, ResultCode::TakeoverCodeError);
}
