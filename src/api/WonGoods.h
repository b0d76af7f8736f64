// What the server says that was won, as the screens of results show it.
#pragma once

#include "api/QuestRecords.h"
#include "data/quest/BattleResultData.h"

namespace ziz {

data::rt::ItemContainer ContainerOf(WonItem const& won);

/// `Reply` has the lists of a battle's reply.
template <class Reply>
void AddWon(data::rt::BattleResultData& result, Reply const& reply)
{
    for (auto const* list : {&reply.drop, &reply.reward, &reply.eventPoints})
        for (auto const& won : *list)
            result.obtainItems.push_back(ContainerOf(won));
    for (auto const& points : reply.eventPoints)
        result.EventPoints.emplace_back(points.param2, points.amount);
    for (auto const& pilot : reply.rewardCharacter)
        result.obtainCharacters.push_back(pilot);
}

/// Each thing once, with the sum of what came of it. What was recycled is left out.
void JoinWon(data::rt::BattleResultData& result);

}
