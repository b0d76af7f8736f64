// What the game server's records of a player have in common.
#pragma once

#include "data/user/ServerDate.h"
#include "platform/Fields.h"

namespace ziz { using namespace data::user; }

namespace data::user {

/// Views, caches and screens keep a record alive after a reply has replaced it.
template <class Record>
using Records = std::vector<std::shared_ptr<Record>>;

}
