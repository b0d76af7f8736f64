#include "server/Protocol.h"

#include "api/AccountRecords.h"
#include "api/ContentCipher.h"
#include "api/Result.h"
#include "TestFolder.h"
#include "utility/EnginePathUtility.h"
#include "utility/File.h"

#include <gtest/gtest.h>

using namespace server;

namespace {

struct ProtocolTest : testing::Test
{
    ProtocolTest()
    {
        auto roots = EnginePathUtility::StorageRoots::Below(folder);
        roots.assets = folder;
        EnginePathUtility::SetStorageRoots(roots);
        game.emplace(folder, "");
        protocol.emplace(*game);
    }

    /// The reply's code.
    std::string Ask(Request const& request) { return FromJson<CommonResponse>(protocol->Answer(request).body).code; }

    template <class Record>
    Record Get(Request const& request) { return FromJson<Content<Record>>(protocol->Answer(request).body).content; }

    static constexpr std::string_view firstPassword = "0123456789abcdef0123456789abcdef";

    USER_ADD_RES Add(std::string const& name, std::string const& requestId = "")
    {
        auto body = fmt::format(R"({{"content":{{"playerName":"{}","password":"{}"}}}})", name, firstPassword);
        return Get<USER_ADD_RES>({.path = "user/add", .id = requestId, .body = body});
    }

    TestFolder const folder;
    std::optional<Game> game;
    std::optional<Protocol> protocol;
};

}

TEST_F(ProtocolTest, CarriesARepeatedRequestOutOnce)
{
    auto first = Add("Aki", "one");
    EXPECT_EQ(Add("Aki", "one").playerId, first.playerId);
    EXPECT_NE(Add("Aki", "two").playerId, first.playerId);
    EXPECT_NE(Add("Eve", "one").playerId, first.playerId) << "an id alone gives nobody another's answer";

    Request issue{.path = "user/transfer/info", .id = "three", .token = first.token};
    auto code = Get<USER_TRANSFER_CODE_RES>(issue).transferCode;
    EXPECT_EQ(Get<USER_TRANSFER_CODE_RES>(issue).transferCode, code);
    auto other = Add("Eve");
    issue.token = other.token;
    EXPECT_NE(Get<USER_TRANSFER_CODE_RES>(issue).transferCode, code);
}

TEST_F(ProtocolTest, KeepsNoTransferCodeThatAThiefOfItsFilesCanRead)
{
    auto const player = Add("Aki", "one");
    auto const code = Get<USER_TRANSFER_CODE_RES>({.path = "user/transfer/info", .id = "two", .token = player.token}).transferCode;
    EXPECT_EQ(Ask({.path = "user/update", .id = "two", .token = player.token, .body = R"({"content":{"playerName":"Eve"}})"}), "I0000000");
    EXPECT_EQ(game->players.Get(ParsePlayerId(player.playerId))->userStatusData.playerName, "Eve") << "another request, though it has the same id";
    game.reset();
    for (auto const& file : std::filesystem::directory_iterator(folder))
        EXPECT_TRUE(file.is_directory() || AsText(ReadFile(file.path())).find(code) == std::string_view::npos) << file.path();
}

TEST_F(ProtocolTest, RefusesWhatItCanNotDoAndChangesNothing)
{
    auto player = Add("Aki");
    auto id = ParsePlayerId(player.playerId);
    auto const before = ToJson(*game->players.Get(id));

    struct { std::string path, token, body, code; } const cases[] = {
        {"user/nothing", player.token, "", "E4040000"},
        {"user/update", "", R"({"content":{"playerName":"Eve"}})", "E4010000"},
        {"user/update", "' OR 1 --", R"({"content":{"playerName":"Eve"}})", "E4010000"},
        {"user/update", player.token, R"({"content":{"playerName":)", "E4000000"},
        {"user/update", player.token, R"({"content":{"playerName":"Eve","tutorialStep":101}})", "E4000000"},
        {"user/update", player.token, R"({"content":{"playerName":"Much too long"}})", "E4000001"},
        {"user/agreement/termsOfService", player.token, R"({"content":{"termsOfServiceVersion":2}})", "E4000000"},
        {"app/bulk/save", player.token, R"({"content":{"kind":8}})", "E4000000"},
        {"user/update", player.token, "{\"content\":{\"playerMessage\":\"\xC3(\"}}", "E4000001"},
        {"user/login", "", R"({"content":{"playerId":"1 OR 1","password":"x"}})", "E4000003"}};
    for (auto const& [path, token, body, code] : cases)
        EXPECT_EQ(Ask({.path = path, .token = token, .body = body}), code) << path << body;
    EXPECT_EQ(ToJson(*game->players.Get(id)), before);

    Request enciphered{.path = "user/update", .token = player.token, .isEnciphered = true, .body = R"({"content":"AAECAwQFBgcICQoLDA0ODwkY"})"};
    EXPECT_EQ(Ask(enciphered), "E4000000");
    auto const bomb = fmt::format(R"({{"playerMessage":"{}"}})", std::string(50'000'000, 'a'));
    enciphered.body = ToJson(Content<std::string>{ContentCipher::Encrypt(bomb, player.refreshToken)});
    EXPECT_EQ(Ask(enciphered), "E4000000") << "it unpacks to more than a request may have";
}

TEST_F(ProtocolTest, AnAccountIsNeverLostOnItsWayToAnotherDevice)
{
    auto const player = Add("Aki");
    auto const code = Get<USER_TRANSFER_CODE_RES>({.path = "user/transfer/info", .token = player.token}).transferCode;
    auto const login = [&](std::string_view password) {
        return Ask({.path = "user/login", .body = ToJson(Content<USER_LOGIN_REQ>{{.playerId = player.playerId, .password = std::string(password)}})});
    };
    auto const takeOver = [&] {
        auto const reply = Get<USER_TRANSFER_RES>({.path = "user/transfer", .body = ToJson(Content<USER_TRANSFER_REQ>{{.playerId = player.playerId, .transferCode = code}})});
        return reply.trnscode.empty() ? "" : AESExtension::DecryptText(reply.trnscode, game->key);
    };

    auto const lost = takeOver(), received = takeOver();
    EXPECT_NE(lost, received);
    EXPECT_EQ(login(firstPassword), "I0000000") << "nobody has the account yet but its old device";
    EXPECT_EQ(login(received), "I0000000");
    EXPECT_EQ(login(firstPassword), "E4010000");
    EXPECT_EQ(login(lost), "E4010000");
    EXPECT_EQ(login(received), "I0000000");
    EXPECT_EQ(Ask({.path = "user/info", .token = player.token}), "E4010000");
    EXPECT_EQ(takeOver(), "") << "the code has served";
}

TEST_F(ProtocolTest, NobodyLocksAnothersTransferCodeByWrongOnes)
{
    auto const player = Add("Aki");
    auto const code = Get<USER_TRANSFER_CODE_RES>({.path = "user/transfer/info", .token = player.token}).transferCode;
    auto const preview = [&](std::string const& tried) {
        return Ask({.path = "user/transfer/preview", .body = ToJson(Content<USER_TRANSFER_PREVIEW_REQ>{{player.playerId, tried}})});
    };
    for (int i = 0; i < 12; ++i)
        EXPECT_EQ(preview("WRONG"), "E4000001");
    EXPECT_EQ(preview(code), "I0000000");
    EXPECT_EQ(preview(ToLower(code)), "I0000000") << "he may type small letters";
}

TEST_F(ProtocolTest, APlayerWhoseRecordIsDamagedIsToldSo)
{
    auto const player = Add("Aki"), other = Add("Eve");
    game->database.Run("UPDATE players SET data = 'rubbish' WHERE id = ?", ParsePlayerId(player.playerId));
    protocol.reset();
    game.emplace(folder, "");
    protocol.emplace(*game);
    auto const login = [&](std::string const& id) {
        return Ask({.path = "user/login", .body = ToJson(Content<USER_LOGIN_REQ>{{.playerId = id, .password = std::string(firstPassword)}})});
    };
    EXPECT_EQ(login(player.playerId), "E4000008");
    EXPECT_EQ(login(other.playerId), "I0000000");
}

TEST_F(ProtocolTest, WhatWasPaidForOutlastsAPowerFailure)
{
    {
        Transaction transaction(game->database);
        game->receipts.Redeem("an order", 1);
        transaction.Commit();
    }
    std::filesystem::copy_file(folder / "players.sqlite", folder / "after.sqlite");  // all that is sure to be on the disk
    Database after(folder / "after.sqlite");
    EXPECT_EQ(Receipts(after).Redeem("an order", 1), Receipts::State::Redeemed);
}

TEST_F(ProtocolTest, AnExpiredTokenCanOnlyBeRefreshed)
{
    auto player = Add("Aki");
    protocol->ExpireTokens();
    EXPECT_EQ(Ask({.path = "user/delete", .token = player.token}), "I0005500");

    auto refresh = [&](std::string const& refreshToken) {
        return Get<USER_REFRESH_TOKEN_RES>({.path = "user/token/refresh", .token = player.token,
                                            .body = ToJson(Content<USER_REFRESH_TOKEN_REQ>{{refreshToken}})});
    };
    EXPECT_EQ(refresh("wrong").token, "");
    EXPECT_NE(refresh(player.refreshToken).token, "") << "this answer is lost";
    auto fresh = refresh(player.refreshToken);
    EXPECT_EQ(Ask({.path = "user/info", .token = fresh.token}), "I0000000");
    EXPECT_EQ(refresh(player.refreshToken).token, "") << "a refresh token ends when the next one is used";
    EXPECT_EQ(Ask({.path = "user/delete", .token = player.token}), "I0005500") << "a late request learns to use the new one";
    EXPECT_EQ(Ask({.path = "user/delete", .token = fresh.token}), "I0000000");
    EXPECT_EQ(refresh(fresh.refreshToken).token, "") << "nobody is left";
}
