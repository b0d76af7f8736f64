#include "server/Replies.h"

namespace server {

namespace {

constexpr int64_t keptSeconds = 24 * 3600;

struct Row
{
    std::string content;
    FIELDS(Row, content)
};

}

Replies::Replies(Database& database) : database(database)
{
    database.Run("CREATE TABLE IF NOT EXISTS replies (requestId TEXT, owner TEXT, content TEXT, time INTEGER, "
                 "PRIMARY KEY (requestId, owner)) WITHOUT ROWID");
    database.Run("CREATE INDEX IF NOT EXISTS replyTimes ON replies (time)");
}

void Replies::Add(std::string_view requestId, std::string_view owner, std::string_view content)
{
    if (requestId.empty())
        return;
    int64_t const now = std::time(nullptr);
    database.Run("DELETE FROM replies WHERE time < ?", now - keptSeconds);
    database.Run("INSERT INTO replies VALUES (?, ?, ?, ?)", requestId, owner, content, now);
}

std::optional<std::string> Replies::Find(std::string_view requestId, std::string_view owner)
{
    if (requestId.empty())
        return std::nullopt;
    auto row = database.Find<Row>("SELECT content FROM replies WHERE requestId = ? AND owner = ?", requestId, owner);
    return row ? std::optional(std::move(row->content)) : std::nullopt;
}

}
