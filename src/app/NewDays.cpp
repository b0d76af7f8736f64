#include "app/NewDays.h"

#include "api/Api.h"
#include "api/SyncApi.h"
#include "data/GameDay.h"
#include "data/system/ServerClock.h"

namespace ziz {

Task<> NewDays::Watch()
{
    constexpr double interval = 5;
    while (true)
    {
        auto const now = ServerClock::NetworkDate();
        if (!Api<SyncApi>().GetSession().IsLogined())
            known = now;  // a login brings today's records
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
