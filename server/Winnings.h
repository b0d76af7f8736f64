// What players win in battles. The tables say what, the server draws it, and each thing is given once.
#pragma once

#include "api/QuestRecords.h"
#include "server/QuestStages.h"

namespace server {

/// The members that the replies about won battles have in common.
struct Winnings
{
    std::vector<WonItem> reward, drop, eventPoints;
    Records<UserGachaResultItem> rewardCharacter;

    template <class Reply>
    void MoveTo(Reply& reply)
    {
        reply.reward = std::move(reward);
        reply.drop = std::move(drop);
        reply.eventPoints = std::move(eventPoints);
        reply.rewardCharacter = std::move(rewardCharacter);
    }
};

/// Rows of the battle's drop table.
std::vector<int> DrawDrops(int battleStageId, data::rt::Campaigns const& campaigns);

/// Who has won a battle. Supporters gain half the experience of those who fight.
struct Crew
{
    std::span<int64_t const> pilots, supporters;
};

/// Experience, money, the drops and the points of an event.
void WinBattle(PlayerData& player, QuestStage const& stage, int battleStageId, std::vector<int> const& drops, Crew const& crew, Winnings& winnings);

/// What the stage gives for this time, and marks it as cleared. Some things only come with the first time, or with all stars.
/// The pilots add what their event likes about them.
void WinStage(PlayerData& player, QuestStage const& stage, std::array<bool, 3> stars, std::span<int64_t const> pilots, Winnings& winnings);

}
