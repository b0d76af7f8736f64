// The game server's client for a screen, which includes no more than the operations that it calls:
//     auto result = co_await Api<AccountApi>().UserDelete();
#pragma once

#include "api/ApiClient.h"

namespace ziz {

template <std::derived_from<ApiClient> Family>
Family& Api()
{
    return dynamic_cast<Family&>(*ApiClient::current);
}

}
