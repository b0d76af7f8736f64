#include "server/Replies.h"

#include "api/ContentCipher.h"
#include "utility/Hash.h"

namespace server {

namespace {

using Extensions::Sha256, ziz::ContentCipher::Decrypt, ziz::ContentCipher::Encrypt;

constexpr int64_t keptSeconds = 24 * 3600;

struct Row
{
    std::string content;
    FIELDS(Row, content)
};

std::string NameOf(std::string_view requestId, std::string_view request)
{
    return Sha256(fmt::format("{}\n{}", requestId, request));
}

std::string KeyOf(std::string_view requestId, std::string_view request)
{
    return Sha256(fmt::format("{}\n{}", request, requestId));
}

}

Replies::Replies(Database& database) : database(database)
{
    database.Run("DROP TABLE IF EXISTS replies");  // had them in clear
    database.Run("CREATE TABLE IF NOT EXISTS answers (name TEXT PRIMARY KEY, content TEXT, time INTEGER)");
    database.Run("CREATE INDEX IF NOT EXISTS answerTimes ON answers (time)");
}

void Replies::Add(std::string_view requestId, std::string_view request, std::string_view content)
{
    if (requestId.empty())
        return;
    int64_t const now = std::time(nullptr);
    database.Run("DELETE FROM answers WHERE time < ?", now - keptSeconds);
    database.Run("INSERT INTO answers VALUES (?, ?, ?)", NameOf(requestId, request), Encrypt(content, KeyOf(requestId, request)), now);
}

std::optional<std::string> Replies::Find(std::string_view requestId, std::string_view request)
{
    if (requestId.empty())
        return std::nullopt;
    auto const row = database.Find<Row>("SELECT content FROM answers WHERE name = ?", NameOf(requestId, request));
    return row ? std::optional(Decrypt(row->content, KeyOf(requestId, request))) : std::nullopt;
}

}
