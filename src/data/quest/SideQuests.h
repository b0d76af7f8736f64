// The quests beside the main one: those for tickets, and those for materials, which change with the day.
#pragma once

#include "data/quest/StageView.h"

namespace data::rt {

struct TicketQuest
{
    Master::TicketQuestRecord const& master;
    StageList<TicketQuestStage> stages;  ///< the easiest first
};

class TicketQuestData
{
public:
    void Reload();

    std::vector<TicketQuest> quests;

    /// Null if there is none, like the next.
    TicketQuest const* getQuest(int ticketQuestId) const;
    std::shared_ptr<TicketQuestStage> getQuestStageById(int questId) const;
};

struct MaterialQuest
{
    Master::MaterialQuestRecord const& master;
    StageList<MaterialQuestStage> stages;  ///< the easiest first
    int times = 0;                         ///< played today

    int left() const { return std::max(master.limit - times, 0); }
};

class MaterialQuestData
{
public:
    /// Takes the quests of the current game day.
    void Reload();

    std::vector<MaterialQuest> quests;

    /// Null if there is none today, like the next.
    MaterialQuest const* getQuest(int materialQuestId) const;
    std::shared_ptr<MaterialQuestStage> getQuestStageById(int questId) const;

    /// The ids of the quests on a weekday; Sunday is 0.
    static std::vector<int> QuestsOfDay(int weekday);
};

}
