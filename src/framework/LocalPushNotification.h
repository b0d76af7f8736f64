// Reminders that the player gets at a set time: from the program while it runs, else from the desktop.
#pragma once

#include "platform/DateTime.h"
#include "platform/Fields.h"
#include "platform/Task.h"

namespace Modules::LocalPushNotification {

struct Notification
{
    std::string title;
    std::string message;
    int badgeCount = 0;
    DateTime fireTime;

    bool operator==(Notification const&) const = default;

    FIELDS(Notification, title, message, badgeCount, fireTime)
};

void AddSchedule(std::string_view title, std::string_view message, int badgeCount, int secondsFromNow);
void AllClear();
/// Plans these in place of all others. False if nothing is new.
bool Replace(std::vector<Notification> notifications);

/// Takes those whose time has come off the schedule, the earliest first.
std::vector<Notification> TakeDue(DateTime now = DateTime::Now());

/// On the desktop, for a player who is elsewhere. Not every desktop can.
Task<> ShowOutside(Notification notification);

/// What falls due while the program is closed is shown by the desktop.
void LeaveToDesktop();
void TakeFromDesktop();

}
