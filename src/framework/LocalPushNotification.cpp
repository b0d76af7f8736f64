#include "framework/LocalPushNotification.h"

#include "framework/store/LocalDataModel.h"
#include "platform/Log.h"
#include "platform/Wait.h"
#include "platform/content/ContentFile.h"
#include "utility/EnginePathUtility.h"
#include "utility/Process.h"
#include "utility/Text.h"

namespace Modules::LocalPushNotification {

namespace {

struct Schedule : ziz::LocalData::Record<Schedule, ziz::LoadDirectoryType::BaseDirectory>
{
    static constexpr std::string_view FileName = "NotificationSchedule";

    std::vector<Notification> notifications;

    FIELDS(Schedule, notifications)
};

/// The schedule is in the order of time.
auto FirstAfter(DateTime now, std::vector<Notification> const& schedule)
{
    return std::ranges::upper_bound(schedule, now, {}, &Notification::fireTime);
}

/// The command that shows it.
std::vector<std::string> Showing(Notification const& notification)
{
    auto const icon = absolute(ContentPath("parts/app_icon.png"));
    return {"notify-send", "--app-name=Qevarro", "--icon=" + icon.string(), "--", notification.title, notification.message};
}

/// Each profile has its own.
std::string TimerName(std::string_view number)
{
    return fmt::format("qevarro-reminder-{}-{}", EnginePathUtility::ProfileId(), number);
}

/// The command that lets the desktop show it in time, unless the profile is deleted before.
std::vector<std::string> Leaving(Notification const& notification, int number)
{
    auto const profile = std::filesystem::absolute(EnginePathUtility::PersistentDataPath());
    std::vector<std::string> words{"systemd-run", "--user", "--collect", "--unit=" + TimerName(fmt::to_string(number)),
                                   fmt::format("--on-calendar=@{}", notification.fireTime.ToUnix() / std::chrono::seconds(1)),
                                   "--timer-property=AccuracySec=1s", "--property=ConditionPathExists=" + profile.string()};
    for (auto const& word : Showing(notification))
        words.push_back(Extensions::Replace(word, "$", "$$"));  // or systemd puts a variable there
    return words;
}

bool AskDesktop(std::vector<std::string> const& words)
{
    ProcessExecute desktop(words[0], {words.begin() + 1, words.end()});
    desktop.TimeOut = std::chrono::seconds(3);  // it would wait long for a desktop without such a service
    auto const answer = desktop.Start();
    if (answer.ExitCode != 0)
        LogWarning("The desktop shows no notifications: {}", answer.Error);
    return answer.ExitCode == 0;
}

bool StopTimers()
{
    return AskDesktop({"systemctl", "--user", "stop", TimerName("*") + ".timer"});
}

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

bool Replace(std::vector<Notification> notifications)
{
    auto schedule = ziz::LocalDataModel::Get<Schedule>();
    auto const& planned = schedule->notifications;
    notifications.insert(notifications.end(), planned.begin(), FirstAfter(DateTime::Now(), planned));
    std::ranges::stable_sort(notifications, {}, &Notification::fireTime);
    if (planned == notifications)
        return false;
    schedule->notifications = std::move(notifications);
    schedule->Save();
    return true;
}

std::vector<Notification> TakeDue(DateTime now)
{
    auto schedule = ziz::LocalDataModel::Get<Schedule>();
    auto& waiting = schedule->notifications;
    auto firstLater = FirstAfter(now, waiting);
    std::vector<Notification> due(waiting.cbegin(), firstLater);
    if (!due.empty())
    {
        waiting.erase(waiting.begin(), firstLater);
        schedule->Save();
    }
    return due;
}

Task<> ShowOutside(Notification notification)
{
    auto const showing = OnWorker([words = Showing(notification)] { return AskDesktop(words); });
    co_await showing;
}

void LeaveToDesktop()
{
    auto const schedule = ziz::LocalDataModel::Get<Schedule>();
    if (schedule->notifications.empty() || !StopTimers())  // whoever had this folder before may have left some
        return;
    for (int number = 0; auto const& notification : schedule->notifications)
        if (!AskDesktop(Leaving(notification, ++number)))
            return;
}

void TakeFromDesktop()
{
    if (!ziz::LocalDataModel::Get<Schedule>()->notifications.empty())
        StopTimers();
}

}
