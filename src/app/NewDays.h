// Whoever plays on over 4:00, or comes back to the open game the next morning, finds the new day's tries and missions on any screen.
#pragma once

#include "platform/DateTime.h"
#include "platform/Task.h"
#include "utility/Singleton.h"

namespace ziz {

class NewDays : public Extensions::Singleton<NewDays>
{
private:
    void OnCreate() override { Watch().Forget(); }
    Task<> Watch();
    Task<> Begin(DateTime now);

    DateTime known;  ///< a moment of the day that the player's records are of
};

}
