// What a server may be told to do wrong, so that the game's answer to it can be tried out.
#pragma once

#include "platform/Enum.h"

#include <mutex>

namespace server {

/// `Refused`: as if what was asked for were over. `Lost`: the request is carried out, but its answer comes empty. `Silence`: it never comes.
ENUM(Trouble, None, Maintenance, Unauthorized, Refused, BadGateway, Lost, Rubbish, Silence, Late)

class Troubles
{
public:
    /// For the next `times` requests to this path; an empty path means all.
    void Order(Trouble trouble, std::string path, int times);

    /// What to do wrong with a request to `path`.
    Trouble Take(std::string_view path);

private:
    std::mutex mutex;
    Trouble trouble = Trouble::None;
    std::string path;
    int times = 0;
};

}
