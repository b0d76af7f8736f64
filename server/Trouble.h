// What a server may be told to do wrong, so that the game's answer to it can be tried out.
#pragma once

#include "platform/Enum.h"

#include <mutex>

namespace server {

/// `Refused`: as if what was asked for were over. `Lost`: the request is carried out, but its answer comes empty. `Crash`: likewise, but the
/// server ends before it answers; requests that only ask (…info) are spared. `Silence`: the answer never comes.
ENUM(Trouble, None, Maintenance, Unauthorized, Refused, BadGateway, Lost, Crash, Rubbish, Silence, Late)

class Troubles
{
public:
    /// For the next `times` requests to this path, once `before` others have gone well; an empty path means all.
    void Order(Trouble trouble, std::string path, int times, int before = 0);

    /// What to do wrong with a request to `path`.
    Trouble Take(std::string_view path);

private:
    std::mutex mutex;
    Trouble trouble = Trouble::None;
    std::string path;
    int times = 0;
    int before = 0;
};

}
