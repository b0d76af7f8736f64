#include "app/NewDays.h"

#include "api/Api.h"
#include "api/SyncApi.h"
#include "data/GameDay.h"
#include "data/user/UserData.h"

namespace ziz {

Task<> NewDays::Watch()
{
    constexpr double interval = 5;
    while (true)
    {
        auto const now = ServerClock::NetworkDate();
        if (!UserData::Instance())
            known = now;  // he logs in with today's records
        else if (IsNewGameDay(known, now))
            Begin(now).Forget();
        co_await RealSeconds(interval);
    }
}

/// Without a connection it is tried again.
Task<> NewDays::Begin(DateTime now)
{
    bool const isUpToDate = co_await Api<SyncApi>().UpdateDay();
    if (isUpToDate)
        known = now;
}

}
