// Reminders that the player gets at a set time. They outlive the program, which shows them when it runs.
#pragma once

#include "platform/DateTime.h"
#include "platform/Fields.h"

namespace Modules::LocalPushNotification {

struct Notification
{
    std::string title;
    std::string message;
    int badgeCount = 0;
    DateTime fireTime;

    FIELDS(Notification, title, message, badgeCount, fireTime)
};

void AddSchedule(std::string_view title, std::string_view message, int badgeCount, int secondsFromNow);
void AllClear();

/// Takes those whose time has come off the schedule, the earliest first.
std::vector<Notification> TakeDue(DateTime now = DateTime::Now());

}
