#include "data/system/Notices.h"

#include <gtest/gtest.h>

using namespace ziz;

TEST(Notices, StandInTheirTabsWhileTheyRun)
{
    auto const now = DateTime::At(2026, 12, 23, 12), before = DateTime::At(2026, 12, 1), after = DateTime::At(2027, 1, 1);
    Notices notices;
    notices.all = {{.id = 1, .topicType = TopicType::Event, .priority = 1, .startAt = before, .endAt = after},
                   {.id = 2, .topicType = TopicType::Important, .priority = 5, .startAt = before, .endAt = after},
                   {.id = 3, .topicType = TopicType::Event, .priority = 1, .startAt = before, .endAt = after, .lastUpdate = before},
                   {.id = 4, .topicType = TopicType::Event, .priority = 9, .startAt = after, .endAt = after},
                   {.id = 5, .topicType = TopicType::Event, .priority = 9, .pickupStartAt = before, .pickupEndAt = after}};

    auto ids = [](Notices::List const& list) {
        std::vector<int> ids;
        for (auto const* notice : list)
            ids.push_back(notice->id);
        return ids;
    };
    EXPECT_EQ(ids(notices.Topics(NoticeCategory::All, now)), (std::vector{2, 3, 1}));
    EXPECT_EQ(ids(notices.Topics(NoticeCategory::Event, now)), (std::vector{3, 1}));
    EXPECT_EQ(ids(notices.Topics(NoticeCategory::Announce, now)), std::vector{2});
    EXPECT_EQ(ids(notices.Pickups(now)), std::vector{5});
}
