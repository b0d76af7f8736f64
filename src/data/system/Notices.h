// What the operator tells the players: maintenance, events, updates. The list is the game server's last one.
#pragma once

#include "platform/DateTime.h"
#include "platform/Enum.h"
#include "utility/Singleton.h"

namespace ziz {

ENUM(TopicType, None, Maintenance, Problem, Important, Event, Update, Campaign, Other)

/// The tabs of the notices window.
ENUM(NoticeCategory, None, All, Event, Update, Announce)

struct NoticeInfo
{
    int id = 0;
    TopicType topicType{};
    std::string title;
    std::string contentUrl;       ///< its page, below "Html" on the notice server
    std::string topicImagePath;   ///< below "Image/Topic"; may be empty
    std::string pickupImagePath;  ///< its banner, below "Image/Banner"; may be empty
    int priority = 0;
    int pickupPriority = 0;
    DateTime startAt, endAt;
    DateTime pickupStartAt, pickupEndAt;
    DateTime lastUpdate;
};

class Notices : public Extensions::Singleton<Notices>
{
public:
    using List = std::vector<NoticeInfo const*>;

    std::vector<NoticeInfo> all;

    /// Those of a tab that run now, the most important first and of these the latest.
    List Topics(NoticeCategory category, DateTime now) const;
    /// Those with a banner that is shown now.
    List Pickups(DateTime now) const;

    static bool Contains(NoticeCategory category, TopicType topic);
};

}
