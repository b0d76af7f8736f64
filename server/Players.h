// The stored players. Those who played last are in memory too, as records that never change: an edit makes new ones.
#pragma once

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

    /// What was last stored. Refuses an id that nobody has.
    std::shared_ptr<PlayerData const> Get(int64_t id);

    /// While an account is handed over, two passwords log in.
    enum class Password { Wrong, Right, New };
    Password Check(int64_t id, std::string_view password);
    /// From now on this one will do as well. An earlier new one ends.
    void OfferPassword(int64_t id, std::string_view password);
    /// From now on only the new one will do.
    void TakeNewPassword(int64_t id);

private:
    friend class PlayerEdit;

    struct Kept
    {
        std::mutex editing;
        std::shared_ptr<PlayerData const> data;  ///< null until it is first asked for
        int64_t lastUse = 0;
    };

    std::shared_ptr<Kept> Keep(int64_t id);
    void DropOldest();
    std::shared_ptr<PlayerData const> Show(Kept& kept, std::shared_ptr<PlayerData const> data, bool isNewer);

    Database& database;
    std::mutex mutex;  ///< of what follows; nobody waits for anything else while he has it
    std::map<int64_t, std::shared_ptr<Kept>> kept;
    int64_t uses = 0;
};

/// A change of one player: other changes of him wait for its end. Begin it before the transaction that stores it.
class PlayerEdit
{
public:
    PlayerEdit(Players& players, int64_t id);

    /// A copy to change.
    PlayerData& Data();
    /// Within the transaction.
    void Store();
    /// Once the transaction is committed.
    void Show();

private:
    Players& players;
    int64_t const id;
    std::shared_ptr<Players::Kept> const kept;
    std::unique_lock<std::mutex> const turn;
    std::shared_ptr<PlayerData> data;
};

/// The id that a request names. Refuses a text that can't be one.
int64_t ParsePlayerId(std::string_view text);

}
