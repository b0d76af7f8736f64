#include "ApiFixture.h"

#include "data/local/CurrentUserData.h"
#include "data/system/ServerClock.h"

using namespace ziz;

struct AccountTest : ApiFixture
{
};

TEST_F(AccountTest, TheStartDataTellsAddressesAndLimits)
{
    auto start = Await(client->AppInit());
    ASSERT_TRUE(start);
    EXPECT_FALSE(start->needUpdateApp);
    EXPECT_EQ(SystemModel::Instance().ApiUrl(), server->ApiUrl() + "/v1/");
    EXPECT_GT(ServerConstants::Instance().playerLevelMax, 0);
    EXPECT_LE(std::abs(ServerClock::NetworkTime() - std::time(nullptr)), 2);
}

TEST_F(AccountTest, APlayerIsTheSameAfterARestartOfBothSides)
{
    EXPECT_FALSE(client->LoadAuthInfo());
    ASSERT_TRUE(Await(client->UserAdd("")));
    EXPECT_EQ(client->account.name, "Player01");
    auto id = PlayerId();
    EXPECT_FALSE(id.empty());
    ASSERT_TRUE(Await(client->AppBulkSave(3, {1, 2, 0, 255})));

    server->Stop();
    server->Start();
    UseDevice("device");
    EXPECT_TRUE(client->LoadAuthInfo());
    ASSERT_TRUE(Await(client->UserLogin(false)));
    EXPECT_EQ(PlayerId(), id);
    EXPECT_EQ(Await(client->AppBulkLoad(3)), Bytes({1, 2, 0, 255}));
    EXPECT_EQ(Await(client->AppBulkLoad(4)), Bytes());
    EXPECT_TRUE(Await(client->UserAgreementTermsOfServices(1)));
}

TEST_F(AccountTest, MovesToAnotherDeviceAndLeavesTheOldOne)
{
    Join("アキ");
    auto id = PlayerId();
    ASSERT_TRUE(Await(client->IssueTakeoverCode()));
    auto code = client->account.takeoverCode;

    UseDevice("other device");
    Join("Other");
    EXPECT_EQ(Await(client->TransfarPreView(id, "")).code, ResultCode::TakeoverCodeError);
    EXPECT_EQ(Await(client->TransfarPreView(id, "WRONG")).code, ResultCode::TakeoverCodeError);
    ASSERT_TRUE(Await(client->TransfarPreView(id, code)));
    EXPECT_EQ(client->account.transferred.playerName, "アキ");
    ASSERT_TRUE(Await(client->TakeoverUser(id, code)));
    EXPECT_EQ(PlayerId(), id);
    EXPECT_EQ(client->account.name, "アキ");
    EXPECT_EQ(Await(client->TakeoverUser(id, code)).code, ResultCode::TakeoverCodeError) << "a code counts once";

    UseDevice("other device");
    EXPECT_TRUE(client->LoadAuthInfo());
    EXPECT_TRUE(Await(client->UserLogin(false)));

    UseDevice("device");
    client->LoadAuthInfo();
    EXPECT_EQ(Await(client->UserLogin(true)).code, ResultCode::Abandoned);
    EXPECT_TRUE(client->account.isRefused);
    EXPECT_EQ(seen.errors, std::vector<std::string>{"401-0000"});
}

TEST_F(AccountTest, ADeletedPlayerIsGoneOnBothSides)
{
    Join();
    auto stored = *LocalDataModel::Get<LocalData::UserIdData>();
    ASSERT_TRUE(Await(client->UserDelete()));
    EXPECT_FALSE(client->HasAcount());

    auto again = LocalDataModel::Get<LocalData::UserIdData>();
    again->userId = stored.userId;
    again->password = stored.password;
    EXPECT_EQ(Await(client->UserLogin(true)).code, ResultCode::UserRecordNotFound);
    EXPECT_EQ(PlayerId(), "");
}
