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

/// Tokens are random, so that one hash of them is a good key.
Extensions::AesCryptoKey KeyOf(std::string_view token)
{
    auto const digest = Extensions::Sha256(fmt::format("refresh {}", token));
    return {platform::ByteView(digest).subspan(0, 32), platform::ByteView(digest).subspan(32, 16)};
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
    database.AddColumn("sessions", "replaces", "TEXT NOT NULL DEFAULT ''");
    database.Run("CREATE INDEX IF NOT EXISTS sessionEnds ON sessions (refreshExpires)");
    database.Run("CREATE INDEX IF NOT EXISTS sessionPlayers ON sessions (player)");
}

Session Sessions::Open(int64_t player)
{
    database.Run("DELETE FROM sessions WHERE refreshExpires <= ?", Now());
    Session session{.token = NewToken(), .refreshToken = NewToken(), .player = player, .expires = Now() + hour, .refreshExpires = Now() + 7 * day};
    database.Run("INSERT INTO sessions VALUES (?, ?, ?, ?, ?, 0, '')", Extensions::Sha256(session.token),
                 Extensions::AESExtension::EncryptText(session.refreshToken, KeyOf(session.token)), player, session.expires, session.refreshExpires);
    return session;
}

Session Sessions::Replace(Session const& old)
{
    auto const oldName = Extensions::Sha256(old.token);
    auto next = Open(old.player);
    database.Run("UPDATE sessions SET expires = 0 WHERE token = ?", oldName);
    database.Run("UPDATE sessions SET replaces = ? WHERE token = ?", oldName, Extensions::Sha256(next.token));
    return next;
}

void Sessions::Confirm(Session const& used)
{
    database.Run("UPDATE sessions SET isReplaced = 1 WHERE token = ?", used.replaces);
    database.Run("UPDATE sessions SET replaces = '' WHERE token = ?", Extensions::Sha256(used.token));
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
    auto session = database.Find<Session>("SELECT * FROM sessions WHERE token = ? AND refreshExpires > ?", Extensions::Sha256(token), Now());
    if (!session)
        return std::nullopt;
    session->token = token;
    session->refreshToken = Extensions::AESExtension::DecryptText(session->refreshToken, KeyOf(token));
    return session;
}

void Sessions::ExpireAll()
{
    database.Run("UPDATE sessions SET expires = 0");
}

}
