#include "server/Follows.h"

namespace server {

namespace {

constexpr int maxFound = 20;

struct Row
{
    int64_t player = 0;
    FIELDS(Row, player)
};

struct Counts
{
    int followCount = 0, followerCount = 0;
    FIELDS(Counts, followCount, followerCount)
};

std::vector<int64_t> Ids(std::vector<Row> const& rows)
{
    std::vector<int64_t> ids;
    for (auto const& row : rows)
        ids.push_back(row.player);
    return ids;
}

}

Follows::Follows(Database& database) : database(database)
{
    database.Run("CREATE TABLE IF NOT EXISTS follows (follower INTEGER, followed INTEGER, since INTEGER, isLocked INTEGER, "
                 "isFollowerLocked INTEGER, isNew INTEGER, PRIMARY KEY (follower, followed))");
    database.Run("CREATE INDEX IF NOT EXISTS followers ON follows (followed)");
    database.Run("CREATE TABLE IF NOT EXISTS names (player INTEGER PRIMARY KEY, name TEXT)");
    database.Run("CREATE INDEX IF NOT EXISTS playersByName ON names (name)");
}

std::vector<Follows::Follow> Follows::OfPlayer(int64_t follower)
{
    return database.FindAll<Follow>("SELECT * FROM follows WHERE follower = ? ORDER BY since", follower);
}

std::vector<Follows::Follow> Follows::WithPlayer(int64_t followed)
{
    return database.FindAll<Follow>("SELECT * FROM follows WHERE followed = ? ORDER BY since", followed);
}

std::optional<Follows::Follow> Follows::Find(int64_t follower, int64_t followed)
{
    return database.Find<Follow>("SELECT * FROM follows WHERE follower = ? AND followed = ?", follower, followed);
}

void Follows::Store(Follow const& follow)
{
    database.Run("INSERT OR REPLACE INTO follows VALUES (?, ?, ?, ?, ?, ?)", follow.follower, follow.followed, follow.since,
                 follow.isLocked, follow.isFollowerLocked, follow.isNew);
}

void Follows::Remove(int64_t follower, int64_t followed)
{
    database.Run("DELETE FROM follows WHERE follower = ? AND followed = ?", follower, followed);
}

void Follows::Count(int64_t player, data::user::UserStatus& status)
{
    auto const counts = database.Find<Counts>("SELECT (SELECT COUNT(*) FROM follows WHERE follower = ?) AS followCount, "
                                              "(SELECT COUNT(*) FROM follows WHERE followed = ?) AS followerCount", player, player);
    status.followCount = counts->followCount;
    status.followerCount = counts->followerCount;
}

void Follows::Forget(int64_t player)
{
    database.Run("DELETE FROM follows WHERE follower = ? OR followed = ?", player, player);
    database.Run("DELETE FROM names WHERE player = ?", player);
}

void Follows::SetName(int64_t player, std::string_view name)
{
    database.Run("INSERT OR REPLACE INTO names VALUES (?, ?)", player, name);
}

std::vector<int64_t> Follows::FindByName(std::string_view name)
{
    return Ids(database.FindAll<Row>("SELECT player FROM names WHERE name = ? LIMIT ?", name, maxFound));
}

std::vector<int64_t> Follows::Strangers(int64_t player, int count)
{
    return Ids(database.FindAll<Row>("SELECT player FROM names WHERE player <> ? AND player NOT IN "
                                     "(SELECT followed FROM follows WHERE follower = ?) ORDER BY RANDOM() LIMIT ?", player, player, count));
}

}
