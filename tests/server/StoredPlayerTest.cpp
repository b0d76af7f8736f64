#include "server/StoredPlayer.h"

#include "platform/Json.h"

#include <gtest/gtest.h>

using namespace server;

TEST(StoredPlayer, KeepsWhatHadOtherNamesOnce)
{
    auto const player = ReadPlayer(R"({"tutorialStep":100,"userStatus":{"playerName":"\"userHiveData\":"},"gachaPoints":{"data":[{"gachaId":3,"exchangePointCount":7}]},
                                       "userQuestStageData":{"data":[{"stageId":5,"cleared":true}]},"userOrganizeNameData":{"data":[]}})");
    EXPECT_EQ(player.userStatusData.playerName, "\"userHiveData\":");
    EXPECT_EQ(player.userGachaExchangePointData.Get(3)->exchangePointCount, 7);
    EXPECT_TRUE(player.userQuestStage.Get(5)->cleared);
    EXPECT_EQ(ToJson(ReadPlayer(ToJson(player))), ToJson(player));
}
