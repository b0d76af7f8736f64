#include "framework/LocalPushNotification.h"

#include "framework/store/LocalDataModel.h"

namespace Modules::LocalPushNotification {

namespace {

struct Schedule : ziz::LocalData::Record<Schedule, ziz::LoadDirectoryType::BaseDirectory>
{
    static constexpr std::string_view FileName = "NotificationSchedule";

    std::vector<Notification> notifications;

    FIELDS(Schedule, notifications)
};

}

void AddSchedule(std::string_view title, std::string_view message, int badgeCount, int secondsFromNow)
{
    auto schedule = ziz::LocalDataModel::Get<Schedule>();
    auto fireTime = DateTime::Now() + std::chrono::seconds(secondsFromNow);
    schedule->notifications.push_back({std::string(title), std::string(message), badgeCount, fireTime});
    std::ranges::stable_sort(schedule->notifications, {}, &Notification::fireTime);
    schedule->Save();
}

void AllClear()
{
    ziz::LocalDataModel::Delete<Schedule>();
}

void Replace(std::vector<Notification> notifications)
{
    std::ranges::stable_sort(notifications, {}, &Notification::fireTime);
    auto schedule = ziz::LocalDataModel::Get<Schedule>();
    if (schedule->notifications == notifications)
        return;
    schedule->notifications = std::move(notifications);
    schedule->Save();
}

std::vector<Notification> TakeDue(DateTime now)
{
    auto schedule = ziz::LocalDataModel::Get<Schedule>();
    auto& waiting = schedule->notifications;
    auto firstLater = std::ranges::upper_bound(waiting, now, {}, &Notification::fireTime);
    std::vector<Notification> due(waiting.begin(), firstLater);
    if (!due.empty())
    {
        waiting.erase(waiting.begin(), firstLater);
        schedule->Save();
    }
    return due;
}

}
