// Who follows whom, and under which name players are found.
#pragma once

#include "data/user/StatusRecord.h"
#include "server/Database.h"

namespace server {

class Follows
{
public:
    explicit Follows(Database& database);

    struct Follow
    {
        int64_t follower = 0;
        int64_t followed = 0;
        int64_t since = 0;                  ///< in Unix seconds
        bool isLocked = false;              ///< by who follows
        bool isFollowerLocked = false;      ///< by who is followed
        bool isNew = true;                  ///< to who is followed

        FIELDS(Follow, follower, followed, since, isLocked, isFollowerLocked, isNew)
    };

    std::vector<Follow> OfPlayer(int64_t follower);
    std::vector<Follow> WithPlayer(int64_t followed);
    std::optional<Follow> Find(int64_t follower, int64_t followed);
    void Store(Follow const& follow);
    void Remove(int64_t follower, int64_t followed);

    /// Says in his status how many there are of each.
    void Count(int64_t player, data::user::UserStatus& status);

    /// The player is gone.
    void Forget(int64_t player);

    void SetName(int64_t player, std::string_view name);
    std::vector<int64_t> FindByName(std::string_view name);
    /// Players whom he doesn't follow, by chance.
    std::vector<int64_t> Strangers(int64_t player, int count);

private:
    Database& database;
};

}
