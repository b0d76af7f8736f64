#include "server/TransferCodes.h"

#include "server/Refusal.h"
#include "server/Secret.h"
#include "utility/Cipher.h"

namespace server {

namespace {

constexpr std::string_view letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";  // none that look alike
constexpr size_t codeLength = 12;
constexpr int64_t validSeconds = 30 * 24 * 3600;

struct Row
{
    std::string code;
    int64_t expires = 0;
    FIELDS(Row, code, expires)
};

/// As it was issued, however the player has typed it.
std::string InCapitals(std::string_view code)
{
    std::string capitals(code);
    std::ranges::transform(capitals, capitals.begin(), [](unsigned char letter) { return char(std::toupper(letter)); });
    return capitals;
}

}

TransferCodes::TransferCodes(Database& database) : database(database)
{
    database.Run("CREATE TABLE IF NOT EXISTS takeoverCodes (player INTEGER PRIMARY KEY, code TEXT, expires INTEGER)");
}

TransferCodes::Issued TransferCodes::Issue(int64_t player)
{
    Issued issued{.expires = std::time(nullptr) + validSeconds};
    for (auto byte : Extensions::RandomBytes(codeLength))
        issued.code += letters[byte % letters.size()];
    database.Run("INSERT OR REPLACE INTO takeoverCodes (player, code, expires) VALUES (?, ?, ?)", player, Secret::Hash(issued.code), issued.expires);
    return issued;
}

void TransferCodes::Check(int64_t player, std::string_view code)
{
    auto const row = database.Find<Row>("SELECT code, expires FROM takeoverCodes WHERE player = ?", player);
    if (!row || !Secret::IsRight(InCapitals(code), row->code))
        throw Refusal(Code::WrongText, "there is no such player, or this is not his transfer code");
    if (std::time(nullptr) >= row->expires)
        throw Refusal(Code::CodeExpired, "the transfer code is too old");
}

void TransferCodes::Remove(int64_t player)
{
    database.Run("DELETE FROM takeoverCodes WHERE player = ?", player);
}

}
