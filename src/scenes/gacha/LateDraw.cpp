#include "scenes/gacha/LateDraw.h"

#include "api/Api.h"
#include "api/LastDraw.h"
#include "data/local/AwaitedDraw.h"
#include "data/system/ServerClock.h"
#include "framework/store/LocalDataModel.h"

namespace ziz::LateDraw {

static void Remember(DateTime sentAt)
{
    auto const awaited = LocalDataModel::Get<LocalData::AwaitedDraw>();
    if (awaited->sentAt == sentAt)
        return;
    awaited->sentAt = sentAt;
    awaited->Save();
}

void Await() { Remember(ServerClock::NetworkDate()); }

void Forget() { Remember({}); }

Task<std::optional<GachaResultSceneArgument>> Find()
{
    constexpr std::chrono::seconds clockError{1};  // any longer, and it could be the draw before
    auto const sentAt = LocalDataModel::Get<LocalData::AwaitedDraw>()->sentAt;
    if (sentAt == DateTime())
        co_return std::nullopt;
    auto const last = co_await ApiClient::current->Post<GACHA_LAST_RES>("gacha/last");
    if (!last)
        co_return std::nullopt;
    if (last->gachaId == 0 || last->drawnAt + clockError < sentAt)
    {
        Forget();
        co_return std::nullopt;
    }
    GachaResultSceneArgument argument;
    argument.draw = {.gachaId = last->gachaId, .count = last->count, .result = last->result, .isLate = true};
    co_return argument;
}

}
