#include "server/TransferCodes.h"

#include "server/Refusal.h"
#include "server/Secret.h"
#include "utility/Cipher.h"

namespace server {

namespace {

constexpr std::string_view letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";  // none that look alike
constexpr size_t codeLength = 12;
constexpr int64_t validSeconds = 30 * 24 * 3600;
// Whoever guesses needs ages all the same, and can't lock the player out for longer.
constexpr int maxWrongTries = 10;
constexpr int64_t forgivenAfter = 10 * 60;

struct Row
{
    std::string code;
    int64_t expires = 0;
    int wrongTries = 0;
    int64_t lastWrong = 0;
    FIELDS(Row, code, expires, wrongTries, lastWrong)
};

}

TransferCodes::TransferCodes(Database& database) : database(database)
{
    database.Run("CREATE TABLE IF NOT EXISTS takeoverCodes (player INTEGER PRIMARY KEY, code TEXT, expires INTEGER, wrongTries INTEGER)");
    database.AddColumn("takeoverCodes", "lastWrong", "INTEGER NOT NULL DEFAULT 0");
}

TransferCodes::Issued TransferCodes::Issue(int64_t player)
{
    Issued issued{.expires = std::time(nullptr) + validSeconds};
    for (auto byte : Extensions::RandomBytes(codeLength))
        issued.code += letters[byte % letters.size()];
    database.Run("INSERT OR REPLACE INTO takeoverCodes VALUES (?, ?, ?, 0, 0)", player, Secret::Hash(issued.code), issued.expires);
    return issued;
}

void TransferCodes::Check(int64_t player, std::string_view code)
{
    auto row = database.Find<Row>("SELECT * FROM takeoverCodes WHERE player = ?", player);
    if (!row)
        throw Refusal(Code::WrongText, "there is no such player, or he has no transfer code");
    int64_t const now = std::time(nullptr);
    int const wrongTries = now - row->lastWrong < forgivenAfter ? row->wrongTries : 0;
    if (wrongTries >= maxWrongTries)
        throw Refusal(Code::AccountLocked, "too many wrong transfer codes: the next one counts in some minutes");
    if (!Secret::IsRight(code, row->code))
    {
        database.Run("UPDATE takeoverCodes SET wrongTries = ?, lastWrong = ? WHERE player = ?", wrongTries + 1, now, player);
        throw LastingRefusal(Code::WrongText, "the transfer code is wrong");
    }
    if (now >= row->expires)
        throw Refusal(Code::CodeExpired, "the transfer code is too old");
}

void TransferCodes::Remove(int64_t player)
{
    database.Run("DELETE FROM takeoverCodes WHERE player = ?", player);
}

}
