#include "server/Players.h"

#include "platform/Json.h"
#include "server/Refusal.h"
#include "server/Secret.h"
#include "server/StoredPlayer.h"
#include "utility/Cipher.h"
#include "utility/Numbers.h"

namespace server {

namespace {

constexpr size_t maxKept = 300;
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

/// Copies also what pointers lead to.
void CopyRecords(Type const& type, void* to, void const* from)
{
    auto const* optional = type.optional;
    if (type.kind == Kind::Record)
    {
        for (auto const& field : type.fields())
            CopyRecords(*field.type, static_cast<char*>(to) + field.offset, static_cast<char const*>(from) + field.offset);
    }
    else if (type.kind == Kind::List && type.element->kind == Kind::Optional)
    {
        auto* list = const_cast<void*>(from);
        auto const size = type.list->size(list);
        type.list->resize(to, size);
        for (size_t index = 0; index < size; ++index)
            CopyRecords(*type.element, type.list->at(to, index), type.list->at(list, index));
    }
    else if (optional && optional->get(const_cast<void*>(from)))
        type.element->assign(optional->create(to), optional->get(const_cast<void*>(from)));
    else
        type.assign(to, from);
}

}

Players::Players(Database& database) : database(database)
{
    database.Run("CREATE TABLE IF NOT EXISTS players (id INTEGER PRIMARY KEY, password TEXT NOT NULL, data TEXT NOT NULL)");
    database.Run("CREATE TABLE IF NOT EXISTS newPasswords (id INTEGER PRIMARY KEY, password TEXT NOT NULL)");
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
    database.Run("DELETE FROM newPasswords WHERE id = ?", id);
    std::lock_guard lock(mutex);
    kept.erase(id);
}

std::shared_ptr<Players::Kept> Players::Keep(int64_t id)
{
    std::lock_guard lock(mutex);
    auto& found = kept[id];
    if (!found)
        found = std::make_shared<Kept>();
    found->lastUse = ++uses;
    auto const result = found;
    if (kept.size() > maxKept)
        DropOldest();
    return result;
}

void Players::DropOldest()
{
    auto oldest = kept.end();
    for (auto each = kept.begin(); each != kept.end(); ++each)
        if (each->second.use_count() == 1 && (oldest == kept.end() || each->second->lastUse < oldest->second->lastUse))
            oldest = each;
    if (oldest != kept.end())
        kept.erase(oldest);
}

/// Gives what counts afterwards: records just read don't replace those that an edit has made meanwhile.
std::shared_ptr<PlayerData const> Players::Show(Kept& player, std::shared_ptr<PlayerData const> data, bool isNewer)
{
    std::lock_guard lock(mutex);
    if (isNewer || !player.data)
        player.data = std::move(data);
    return player.data;
}

std::shared_ptr<PlayerData const> Players::Get(int64_t id)
{
    auto const player = Keep(id);
    {
        std::lock_guard lock(mutex);
        if (player->data)
            return player->data;
    }
    auto const row = database.Find<Row>("SELECT data FROM players WHERE id = ?", id);
    if (!row)
        throw Unknown();
    return Show(*player, std::make_shared<PlayerData>(ReadPlayer(row->data)), false);
}

PlayerEdit::PlayerEdit(Players& players, int64_t id) : players(players), id(id), kept(players.Keep(id)), turn(kept->editing)
{
}

PlayerData& PlayerEdit::Data()
{
    if (!data)
    {
        data = std::make_shared<PlayerData>();
        CopyRecords(TypeOf<PlayerData>, data.get(), players.Get(id).get());
    }
    return *data;
}

void PlayerEdit::Store()
{
    players.database.Run("UPDATE players SET data = ? WHERE id = ?", ToJson(*data), id);
}

void PlayerEdit::Show()
{
    players.Show(*kept, data, true);
}

Players::Password Players::Check(int64_t id, std::string_view password)
{
    auto const current = database.Find<Row>("SELECT password FROM players WHERE id = ?", id);
    if (!current)
        throw Unknown();
    if (Secret::IsRight(password, current->password))
        return Password::Right;
    auto const offered = database.Find<Row>("SELECT password FROM newPasswords WHERE id = ?", id);
    return offered && Secret::IsRight(password, offered->password) ? Password::New : Password::Wrong;
}

void Players::OfferPassword(int64_t id, std::string_view password)
{
    database.Run("INSERT OR REPLACE INTO newPasswords VALUES (?, ?)", id, Secret::Hash(password));
}

void Players::TakeNewPassword(int64_t id)
{
    database.Run("UPDATE players SET password = (SELECT password FROM newPasswords WHERE newPasswords.id = players.id) WHERE id = ?", id);
    database.Run("DELETE FROM newPasswords WHERE id = ?", id);
}

int64_t ParsePlayerId(std::string_view text)
{
    auto id = Extensions::ParseNumber<int64_t>(text);
    if (!id)
        throw Unknown();
    return *id;
}

}
