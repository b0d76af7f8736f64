// The stored players.
#pragma once

#include "platform/Json.h"
#include "server/Database.h"
#include "server/PlayerData.h"

namespace server {

class Players
{
public:
    explicit Players(Database& database);

    /// A number of ten digits that no player has.
    int64_t NewId();
    void Add(int64_t id, std::string_view password, PlayerData const& data);
    void Remove(int64_t id);

    /// Refuses an id that nobody has.
    PlayerData Load(int64_t id) { return FromJson<PlayerData>(LoadText(id)); }
    /// Stores what `edit` changes.
    void Edit(int64_t id, std::function<void(PlayerData&)> const& edit);

    bool HasPassword(int64_t id, std::string_view password);
    void SetPassword(int64_t id, std::string_view password);

private:
    std::string LoadText(int64_t id);

    Database& database;
};

/// The id that a request names. Refuses a text that can't be one.
int64_t ParsePlayerId(std::string_view text);

}
