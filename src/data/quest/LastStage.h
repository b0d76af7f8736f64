// The stage of the main quest or of an event that is being played, or was played last.
#pragma once

#include "data/quest/StageView.h"

namespace data::rt {

struct LastStage
{
    Master::StageRecord const& master;
    QuestType questType{};
    bool isCleared = false;
    std::array<bool, 3> stars{};

    /// None after any other quest, or if there is no such stage any more.
    static std::optional<LastStage> Get();
    /// Any stage of the two.
    static std::optional<LastStage> Of(QuestType type, int stageId);

    /// As lists call it: "1-3".
    std::string Number() const;
    bool HasStory() const;
    /// Whether stories are told: at the first time, or each time if the player wants that.
    bool TellsStories(bool wasCleared) const;
};

}
