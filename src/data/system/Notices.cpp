#include "data/system/Notices.h"

namespace ziz {

namespace {

template <class Test>
Notices::List Select(std::vector<NoticeInfo> const& all, Test test)
{
    Notices::List chosen;
    for (auto const& notice : all)
        if (test(notice))
            chosen.push_back(&notice);
    return chosen;
}

/// A notice without both dates never runs.
bool IsWithin(DateTime now, DateTime start, DateTime end)
{
    return start != DateTime() && end != DateTime() && start < now && now < end;
}

}

bool Notices::Contains(NoticeCategory category, TopicType topic)
{
    using enum TopicType;
    switch (category)
    {
    case NoticeCategory::All: return true;
    case NoticeCategory::Event: return topic == Event;
    case NoticeCategory::Update: return topic == Maintenance || topic == Important || topic == Update;
    case NoticeCategory::Announce: return topic == Problem || topic == Important || topic == Campaign || topic == Other;
    default: return false;
    }
}

Notices::List Notices::Topics(NoticeCategory category, DateTime now) const
{
    auto topics = Select(all, [&](auto const& one) { return Contains(category, one.topicType) && IsWithin(now, one.startAt, one.endAt); });
    std::ranges::stable_sort(topics, std::greater(), [](auto const* one) { return std::pair(one->priority, one->lastUpdate); });
    return topics;
}

Notices::List Notices::Pickups(DateTime now) const
{
    auto banners = Select(all, [&](auto const& one) { return IsWithin(now, one.pickupStartAt, one.pickupEndAt); });
    std::ranges::stable_sort(banners, std::greater(), &NoticeInfo::pickupPriority);
    return banners;
}

}
