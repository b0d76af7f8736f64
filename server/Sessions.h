// Who is logged in.
#pragma once

#include "server/Database.h"

namespace server {

/// Times are Unix seconds. Neither token can be read in the database: one is hashed there, and is what the other is enciphered with.
struct Session
{
    std::string token;
    std::string refreshToken;     ///< also the password of enciphered content
    int64_t player = 0;
    int64_t expires = 0;          ///< from then on the token must be refreshed
    int64_t refreshExpires = 0;   ///< from then on the player must log in again
    int isReplaced = 0;           ///< it was refreshed, and its token only tells a late request so
    std::string replaces;         ///< which one it follows, until it is first used: the answer with its tokens may be lost

    bool IsExpired() const;

    FIELDS(Session, token, refreshToken, player, expires, refreshExpires, isReplaced, replaces)
};

class Sessions
{
public:
    explicit Sessions(Database& database);

    Session Open(int64_t player);
    /// The old one can be refreshed again until the new one is used.
    Session Replace(Session const& old);
    /// Its holder has it.
    void Confirm(Session const& used);
    void CloseAll(int64_t player);
    /// They end when their tokens expire, at the latest.
    void StopRefreshing(int64_t player);

    std::optional<Session> Find(std::string_view token);

    /// Makes every player refresh his token.
    void ExpireAll();

private:
    Database& database;
};

}
