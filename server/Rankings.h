// The best results of all players, with the squads that reached them.
#pragma once

#include "api/RankingRecords.h"
#include "server/Database.h"
#include "server/Squads.h"

namespace server {

/// A player's squad as others see it, with the unit that his quest has borrowed.
RankedSquad ShowSquad(PlayerData const& player, data::rt::Squad const& units);

class Rankings
{
public:
    explicit Rankings(Database& database);

    /// What is ranked: the clear times of a stage, for which less is more, or the scores of a quest of a boss rush.
    enum class Contest { ClearTime, BossRush };

    struct Result
    {
        int64_t player = 0;
        int64_t value = 0;
        int64_t time = 0;      ///< of the result, in Unix seconds
        std::string reportId;  ///< names it to the game
        std::string squad;     ///< a RankedSquad as JSON
        FIELDS(Result, player, value, time, reportId, squad)
    };

    /// Of each player the best result stays, and the latest.
    void Enter(Contest contest, int64_t id, int64_t player, int64_t value, RankedSquad const& squad);

    /// What was ranked as `id` (`RankedAs`) in the periods before.
    void ForgetBefore(Contest contest, int64_t id);

    /// All results of a player who is gone.
    void Forget(int64_t player);

    std::vector<Result> Best(Contest contest, int64_t id);
    std::vector<Result> Latest(Contest contest, int64_t id);
    std::vector<Result> LatestOf(Contest contest, int64_t id, int64_t player);

private:
    Database& database;
};

}
