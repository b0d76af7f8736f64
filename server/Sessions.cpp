#include "server/Sessions.h"

#include "utility/Cipher.h"
#include "utility/Hash.h"

namespace server {

namespace {

constexpr int64_t hour = 3600, day = 24 * hour;

int64_t Now()
{
    return std::time(nullptr);
}

std::string NewToken()
{
    return Extensions::ToHex(Extensions::RandomBytes(32));
}

}

bool Session::IsExpired() const
{
    return Now() >= expires;
}

Sessions::Sessions(Database& database) : database(database)
{
    database.Run("CREATE TABLE IF NOT EXISTS sessions (token TEXT PRIMARY KEY, refreshToken TEXT, player INTEGER, expires INTEGER, "
                 "refreshExpires INTEGER, isReplaced INTEGER) WITHOUT ROWID");
    database.Run("CREATE INDEX IF NOT EXISTS sessionEnds ON sessions (refreshExpires)");
    database.Run("CREATE INDEX IF NOT EXISTS sessionPlayers ON sessions (player)");
}

Session Sessions::Open(int64_t player)
{
    database.Run("DELETE FROM sessions WHERE refreshExpires <= ?", Now());
    Session session{.token = NewToken(), .refreshToken = NewToken(), .player = player, .expires = Now() + hour, .refreshExpires = Now() + 7 * day};
    database.Run("INSERT INTO sessions VALUES (?, ?, ?, ?, ?, 0)", session.token, session.refreshToken, player, session.expires,
                 session.refreshExpires);
    return session;
}

Session Sessions::Replace(Session const& old)
{
    database.Run("UPDATE sessions SET expires = 0, isReplaced = 1 WHERE token = ?", old.token);
    return Open(old.player);
}

void Sessions::CloseAll(int64_t player)
{
    database.Run("DELETE FROM sessions WHERE player = ?", player);
}

void Sessions::StopRefreshing(int64_t player)
{
    database.Run("UPDATE sessions SET isReplaced = 1 WHERE player = ?", player);
}

std::optional<Session> Sessions::Find(std::string_view token)
{
    return database.Find<Session>("SELECT * FROM sessions WHERE token = ? AND refreshExpires > ?", token, Now());
}

void Sessions::ExpireAll()
{
    database.Run("UPDATE sessions SET expires = 0");
}

}
