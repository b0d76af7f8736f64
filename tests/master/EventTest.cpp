#include "Ids.h"

#include "master/event/BossRush.h"
#include "master/event/Event.h"
#include "master/event/Hive.h"
#include "master/shop/Shop.h"

#include <gtest/gtest.h>

using namespace ziz;
using namespace ziz::Master;

namespace {

Period From(std::string start, std::string end) { return {std::move(start), std::move(end)}; }

}

TEST(BossrushRecord, IsOpenAlwaysOrFromItsStartUntilItsEnd)
{
    BossrushRecord const limited{From("2024-05-01", "2024-05-03"), 1, 1}, always{From("2024-05-01", "2024-05-03"), 1, 0};

    for (auto const& [day, open] : {std::pair(1, true), {2, true}, {3, false}})
    {
        EXPECT_EQ(limited.IsOpen(DateTime::At(2024, 5, day)), open) << day;
        EXPECT_TRUE(always.IsOpen(DateTime::At(2024, 5, day)));
    }
    EXPECT_FALSE(limited.IsOpen(DateTime::At(2024, 4, 30)));
}

TEST(Period, KeepsTheDatesThatItIsGiven)
{
    Period period;
    period.SetStartDate(DateTime::At(2024, 5, 1));
    period.SetEndTime(period.StartTime() + 60);
    EXPECT_EQ(period.StartDate(), DateTime::At(2024, 5, 1));
    EXPECT_EQ(period.EndTime() - period.StartTime(), 60);
}

TEST(HiveSchedule, BeginsTheWeekOnSunday)
{
    HiveScheduleRecord const schedule{.sunday = true, .wednesday = true};
    for (int day = 0; day < 7; ++day)
        EXPECT_EQ(schedule.IsOpen(day), day == 0 || day == 3) << day;
}

TEST(EventCharacters, HaveOneBonusEach)
{
    EventCharactersMaster table;
    table.SetRecords({{.id = 1, .eventId = 7, .characterId = 1001, .bonusPercentage = 30}, {.id = 2, .eventId = 7, .characterId = 1001, .bonusPercentage = 20}});
    EXPECT_EQ(EventCharactersMaster::BonusOf(7, 1001), 30);
    EXPECT_EQ(EventCharactersMaster::BonusOf(8, 1001), 0);
}

TEST(ShopMessage, IsSaidForItsEventAndOnlyInItsTime)
{
    ShopMessageMaster messages;
    messages.SetRecords({{From("2024-05-01", "2024-05-03"), 1, ShopMessageKind::Event, "", 0, 7},
                         {From("2024-05-01", "2024-05-03"), 2, ShopMessageKind::Event, "", 0, 8},
                         {From("2024-05-01", "2024-05-03"), 3, ShopMessageKind::Welcome},
                         {From("2024-05-02", "2024-05-03"), 4, ShopMessageKind::Welcome}});

    EXPECT_EQ(Ids(ShopMessageMaster::GetEventMessages(DateTime::At(2024, 5, 1), ShopMessageKind::Event, 8)), std::vector{2});
    EXPECT_EQ(Ids(ShopMessageMaster::GetWellcomMessage(DateTime::At(2024, 5, 1))), std::vector{3});
    EXPECT_TRUE(ShopMessageMaster::GetWellcomMessage(DateTime::At(2024, 5, 3)).empty());
}

TEST(Event, RunsUntilItsEndAndThenHasOnlyItsShop)
{
    EventMaster events;
    events.SetRecords({{From("2024-05-01", "2024-05-09"), 1, EventKind::Normal, "", "", 0, "2024-05-12"},
                       {From("2024-05-01", "2024-05-05"), 2, EventKind::Normal, "", "", 0, "2024-05-11"},
                       {From("2024-05-01", "2024-05-05"), 3, EventKind::Normal, "", "", 0, "2024-05-05"}});

    struct { int day; std::vector<int> active, closed; } const cases[] = {{1, {2, 3, 1}, {}}, {5, {1}, {2}}, {9, {}, {2, 1}}, {12, {}, {}}};
    for (auto const& [day, active, closed] : cases)
    {
        EXPECT_EQ(Ids(EventMaster::GetActiveEvent(DateTime::At(2024, 5, day))), active) << day;
        EXPECT_EQ(Ids(EventMaster::GetClosedEvent(DateTime::At(2024, 5, day))), closed) << day;
    }
}
