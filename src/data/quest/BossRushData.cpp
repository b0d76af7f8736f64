#include "data/quest/BossRushData.h"

#include "data/quest/StageView.h"

namespace data::rt {

BossRushData::BossRushData(Master::BossrushRecord const& master) : master(master)
{
    for (auto const* quest : Master::BossrushQuestMaster::GetByBossRushId(master.id))
        quests.push_back(std::make_shared<BossRushQuestData>(*quest));
    std::ranges::stable_sort(quests, std::greater(), [](auto const& quest) { return quest->master.priority; });
}

bool BossRushData::IsBossRushActive() const
{
    return master.IsOpen(ServerClock::NetworkDate()) && IsOpenedBy(master.conditionType, master.conditionParam);
}

void BossRushGroupData::Reload()
{
    bossRushes.clear();
    for (auto const* master : Master::BossrushMaster::GetAllRecords())
        if (master->IsOpen(ServerClock::NetworkDate()))
            bossRushes.push_back(std::make_shared<BossRushData>(*master));
}

std::shared_ptr<BossRushData> BossRushGroupData::GetBossRushData(int bossRushId) const
{
    auto found = std::ranges::find(bossRushes, bossRushId, [](auto const& rush) { return rush->master.id; });
    return found == bossRushes.end() ? nullptr : *found;
}

std::shared_ptr<BossRushQuestData> BossRushGroupData::GetBossRushQuestData(int bossRushQuestId) const
{
    for (auto const& rush : bossRushes)
        for (auto const& quest : rush->quests)
            if (quest->id() == bossRushQuestId)
                return quest;
    return nullptr;
}

}
