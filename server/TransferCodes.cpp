#include "server/TransferCodes.h"

#include "server/Refusal.h"
#include "server/Secret.h"
#include "utility/Cipher.h"

namespace server {

namespace {

constexpr std::string_view letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";  // none that look alike
constexpr size_t codeLength = 12;
constexpr int maxWrongTries = 10;
constexpr int64_t validSeconds = 30 * 24 * 3600;

struct Row
{
    std::string code;
    int64_t expires = 0;
    int wrongTries = 0;
    FIELDS(Row, code, expires, wrongTries)
};

}

TransferCodes::TransferCodes(Database& database) : database(database)
{
    database.Run("CREATE TABLE IF NOT EXISTS takeoverCodes (player INTEGER PRIMARY KEY, code TEXT, expires INTEGER, wrongTries INTEGER)");
}

std::string TransferCodes::Issue(int64_t player)
{
    std::string code;
    for (auto byte : Extensions::RandomBytes(codeLength))
        code += letters[byte % letters.size()];
    database.Run("INSERT OR REPLACE INTO takeoverCodes VALUES (?, ?, ?, 0)", player, Secret::Hash(code), std::time(nullptr) + validSeconds);
    return code;
}

void TransferCodes::Check(int64_t player, std::string_view code)
{
    auto row = database.Find<Row>("SELECT * FROM takeoverCodes WHERE player = ?", player);
    if (!row)
        throw Refusal(Code::WrongText, "there is no such player, or he has no transfer code");
    if (row->wrongTries >= maxWrongTries)
        throw Refusal(Code::AccountLocked, "too many wrong transfer codes: the player must issue a new one");
    if (!Secret::IsRight(code, row->code))
    {
        database.Run("UPDATE takeoverCodes SET wrongTries = wrongTries + 1 WHERE player = ?", player);
        throw LastingRefusal(Code::WrongText, "the transfer code is wrong");
    }
    if (std::time(nullptr) >= row->expires)
        throw Refusal(Code::CodeExpired, "the transfer code is too old");
}

void TransferCodes::Remove(int64_t player)
{
    database.Run("DELETE FROM takeoverCodes WHERE player = ?", player);
}

}
