// The stored players.
#pragma once

#include "server/Database.h"
#include "server/PlayerData.h"

namespace server {

class Players
{
public:
    explicit Players(Database& database);

    /// Gives the new player's id, a number of ten digits.
    int64_t Add(std::string_view password, PlayerData const& data);
    void Remove(int64_t id);

    /// Refuses an id that nobody has.
    PlayerData Load(int64_t id);
    void Save(int64_t id, PlayerData const& data);

    bool HasPassword(int64_t id, std::string_view password);
    void SetPassword(int64_t id, std::string_view password);

private:
    Database& database;
};

/// The id that a request names. Refuses a text that can't be one.
int64_t ParsePlayerId(std::string_view text);

}
