#include "server/Links.h"

#include "utility/Cipher.h"
#include "utility/Hash.h"

namespace server {

namespace {

constexpr int64_t nonceLasts = 15 * 60;

struct Row
{
    int64_t value = 0;
    FIELDS(Row, value)
};

}

Links::Links(Database& database) : database(database)
{
    database.Run("CREATE TABLE IF NOT EXISTS links (service INTEGER, user TEXT, player INTEGER, PRIMARY KEY (service, user))");
    database.Run("CREATE TABLE IF NOT EXISTS nonces (nonce TEXT PRIMARY KEY, expires INTEGER)");
}

std::string Links::NewNonce()
{
    auto const nonce = Extensions::ToHex(Extensions::RandomBytes(16));
    database.Run("DELETE FROM nonces WHERE expires < ?", std::time(nullptr));
    database.Run("INSERT INTO nonces VALUES (?, ?)", nonce, std::time(nullptr) + nonceLasts);
    return nonce;
}

bool Links::HasNonce(std::string_view nonce)
{
    auto const known = database.Find<Row>("SELECT expires AS value FROM nonces WHERE nonce = ?", nonce);
    return known && known->value >= std::time(nullptr);
}

void Links::DropNonce(std::string_view nonce)
{
    database.Run("DELETE FROM nonces WHERE nonce = ?", nonce);
}

std::optional<int64_t> Links::Find(SnsKind service, std::string_view user)
{
    auto const known = database.Find<Row>("SELECT player AS value FROM links WHERE service = ? AND user = ?", int(service), user);
    return known ? std::optional(known->value) : std::nullopt;
}

void Links::Store(SnsKind service, std::string_view user, int64_t player)
{
    Remove(service, player);
    database.Run("INSERT INTO links VALUES (?, ?, ?)", int(service), user, player);
}

void Links::Remove(SnsKind service, int64_t player)
{
    database.Run("DELETE FROM links WHERE service = ? AND player = ?", int(service), player);
}

void Links::Forget(int64_t player)
{
    database.Run("DELETE FROM links WHERE player = ?", player);
}

}
