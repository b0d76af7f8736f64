#include "data/user/GachaRecords.h"
#include "data/user/GrowthRecords.h"
#include "data/user/ItemRecords.h"
#include "data/user/QuestRecords.h"
#include "data/user/RewardRecords.h"
#include "data/user/ShopRecords.h"
#include "data/user/SocialRecords.h"
#include "data/user/SortieRecords.h"
#include "data/user/SquadRecords.h"
#include "platform/Json.h"

#include <gtest/gtest.h>

using namespace ziz;

TEST(PlayerRecords, KeepTheirDefaultsWhereTheServerSaysNothing)
{
    auto status = FromJson<UserStatus>(
        R"({"id":7,"playerName":"Aki","playerIconKind":1,"eventPoint":[{"eventPointId":3,"point":5000000000}],"unknown":{"a":[1]}})");
    EXPECT_EQ(status.playerIconKind, PlayerResourceKind::Character);
    EXPECT_EQ(status.staminaMax, 100);
    ASSERT_EQ(status.eventPoint.size(), 1u);
    EXPECT_EQ(status.eventPoint[0].point, 5'000'000'000);
}

TEST(PlayerRecords, TellDatesAsTheServerWritesThem)
{
    struct { std::string_view text; DateTime date; } const cases[] = {
        {"2024-05-01T00:00:00+09:00", DateTime::At(2024, 5, 1, 9)},
        {"1970-01-01T09:00:00.0000000+09:00", DateTime()},
        {"1970-01-01T00:00:00+09:00", DateTime()},
        {"", DateTime()},
        {"soon", DateTime()}};
    for (auto const& [text, date] : cases)
        EXPECT_EQ(FromJson<UserMail>(fmt::format(R"({{"sendDate":"{}"}})", text)).sendDate.Date(), date) << text;

    UserMail mail;
    mail.sendDate = ServerDate(DateTime::At(2024, 5, 1, 9));
    EXPECT_EQ(FromJson<UserMail>(ToJson(mail)).sendDate.Date(), DateTime::At(2024, 5, 1, 9));
    EXPECT_EQ(mail.sendDate.UnixTime(), 1'714'521'600);
    EXPECT_EQ(mail.readDate.UnixTime(), 0);
}
