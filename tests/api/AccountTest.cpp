#include "ApiFixture.h"

#include "data/system/ServerClock.h"
#include "utility/File.h"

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
    ASSERT_TRUE(Await(client->AppBulkSave(4, {7}, NoError)));
    EXPECT_EQ(Await(client->AppBulkLoad(4)), Bytes({7}));
    EXPECT_TRUE(Await(client->UserAgreementTermsOfServices(1)));
}

TEST_F(AccountTest, MovesToAnotherDeviceAndLeavesTheOldOne)
{
    Join("アキ");
    auto id = PlayerId();
    ASSERT_TRUE(Await(client->IssueTakeoverCode()));
    auto code = client->account.transferCode;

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
    EXPECT_EQ(Await(client->UserLogin(true)).code, ResultCode::UserRecordNotFound);
    EXPECT_TRUE(client->account.isRefused);
    client->UserLogout();
    ASSERT_TRUE(Await(client->UserAdd("Anew")));
    EXPECT_NE(PlayerId(), id);
}

TEST_F(AccountTest, WhoLoggedOutCanComeBack)
{
    EXPECT_FALSE(client->RestoreGuestAccount());
    Join();
    auto const id = PlayerId();
    client->account.isRefused = true;  // at an earlier login
    EXPECT_FALSE(IsGivenUp(client->UserLogoutWithTest()));
    EXPECT_FALSE(client->HasAcount());
    EXPECT_FALSE(client->IsAccountLost()) << "nobody is asked where it is";
    UseDevice("device");
    EXPECT_FALSE(client->LoadAuthInfo());
    EXPECT_TRUE(client->RestoreGuestAccount());
    EXPECT_EQ(PlayerId(), id);
    EXPECT_TRUE(Await(client->UserLogin(false)));

    client->UserLogout();
    Join("Other");
    ASSERT_TRUE(Await(client->UserDelete()));
    EXPECT_FALSE(client->RestoreGuestAccount()) << "who deletes his account leaves nothing behind";
    EXPECT_EQ(LocalDataModel::Accounts().size(), 1u);
}

/// Every record that could make a player a stranger is lost or damaged, alone and together with its copy.
TEST_F(AccountTest, ADamagedDeviceNeverMakesANewPlayerByItself)
{
    Join();
    ASSERT_TRUE(Await(client->UserLogin(false)));
    auto const id = PlayerId();
    namespace fs = std::filesystem;
    auto const stored = folder / "device/data/LocalData", whole = folder / "whole";
    fs::copy(stored, whole, fs::copy_options::recursive);
    std::vector<fs::path> files;
    for (auto const& entry : fs::recursive_directory_iterator(whole))
        if (entry.is_regular_file())
            files.push_back(fs::relative(entry, whole));
    ASSERT_GE(files.size(), 4u);

    int lost = 0;
    for (auto const& one : files)
        for (auto const& other : files)
            for (bool isDeleted : {true, false})
            {
                LocalDataModel::ReleaseInstance();
                fs::remove_all(stored);
                fs::copy(whole, stored, fs::copy_options::recursive);
                for (auto const& file : {one, other})
                    isDeleted ? void(fs::remove(stored / file)) : ReplaceFile(stored / file, "rubbish");
                UseDevice("device");
                bool const isKnown = client->LoadAuthInfo();
                EXPECT_TRUE(isKnown ? PlayerId() == id : client->IsAccountLost()) << one << " and " << other;
                lost += !isKnown;
            }
    EXPECT_EQ(lost, 4) << "only without the credentials and their copy";
}

/// Only a database that nobody can read is set aside, and the player begins anew.
TEST_F(AccountTest, ADamagedDatabaseIsToldFromOtherTroubles)
{
    std::filesystem::create_directories(folder / "damaged");
    ReplaceFile(folder / "damaged/players.sqlite", std::string(5000, 'x'));
    EXPECT_THROW(GameServerProcess({.data = folder + "/damaged"}), GameServerProcess::Damaged);

    auto const oneBadPage = folder / "page/players.sqlite";
    GameServerProcess({.data = folder + "/page"}).Stop();
    auto pages = ReadFile(oneBadPage);
    constexpr size_t page = 4096;
    ASSERT_GE(pages.size(), 2 * page);
    std::fill_n(pages.begin() + page, page, 'x');
    ReplaceFile(oneBadPage, pages);
    EXPECT_THROW(GameServerProcess({.data = folder + "/page"}), GameServerProcess::Damaged);

    EXPECT_THROW(GameServerProcess({.data = folder + "/server"}), GameServerProcess::InUse);
    try
    {
        GameServerProcess({.data = folder + "/new", .content = "nowhere"});
        ADD_FAILURE() << "a server without its content";
    }
    catch (GameServerProcess::Damaged const&)
    {
        ADD_FAILURE() << "nothing is wrong with its players";
    }
    catch (std::runtime_error const&) {}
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
}
