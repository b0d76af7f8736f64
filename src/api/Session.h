// The player's session with the game server.
#pragma once

#include "platform/DateTime.h"

namespace ziz {

struct Session
{
    std::string token;
    std::string refreshToken;       ///< also the password of enciphered content
    DateTime tokenExpiration;

    bool IsLogined() const { return !token.empty(); }
    bool IsExpired() const;
};

}
