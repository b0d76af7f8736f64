#include "server/Players.h"

#include "server/Refusal.h"
#include "server/Secret.h"
#include "utility/Cipher.h"
#include "utility/Numbers.h"

namespace server {

namespace {

constexpr int64_t firstId = 1'000'000'000, lastId = 9'999'999'999;

struct Row
{
    std::string data, password;
    FIELDS(Row, data, password)
};

int64_t RandomId()
{
    uint64_t number = 0;
    std::memcpy(&number, Extensions::RandomBytes(sizeof number).data(), sizeof number);
    return firstId + int64_t(number % uint64_t(lastId - firstId + 1));
}

Refusal Unknown()
{
    return {Code::UnknownPlayer, "there is no such player"};
}

}

Players::Players(Database& database) : database(database)
{
    database.Run("CREATE TABLE IF NOT EXISTS players (id INTEGER PRIMARY KEY, password TEXT NOT NULL, data TEXT NOT NULL)");
}

int64_t Players::NewId()
{
    int64_t id = RandomId();
    while (database.Find<Row>("SELECT password FROM players WHERE id = ?", id))
        id = RandomId();
    return id;
}

void Players::Add(int64_t id, std::string_view password, PlayerData const& data)
{
    database.Run("INSERT INTO players (id, password, data) VALUES (?, ?, ?)", id, Secret::Hash(password), ToJson(data));
}

void Players::Remove(int64_t id)
{
    database.Run("DELETE FROM players WHERE id = ?", id);
}

std::string Players::LoadText(int64_t id)
{
    auto row = database.Find<Row>("SELECT data FROM players WHERE id = ?", id);
    if (!row)
        throw Unknown();
    return std::move(row->data);
}

void Players::Edit(int64_t id, std::function<void(PlayerData&)> const& edit)
{
    auto const stored = LoadText(id);
    auto data = FromJson<PlayerData>(stored);
    edit(data);
    if (auto changed = ToJson(data); changed != stored)
        database.Run("UPDATE players SET data = ? WHERE id = ?", changed, id);
}

bool Players::HasPassword(int64_t id, std::string_view password)
{
    auto row = database.Find<Row>("SELECT password FROM players WHERE id = ?", id);
    if (!row)
        throw Unknown();
    return Secret::IsRight(password, row->password);
}

void Players::SetPassword(int64_t id, std::string_view password)
{
    database.Run("UPDATE players SET password = ? WHERE id = ?", Secret::Hash(password), id);
}

int64_t ParsePlayerId(std::string_view text)
{
    auto id = Extensions::ParseNumber<int64_t>(text);
    if (!id)
        throw Unknown();
    return *id;
}

}
