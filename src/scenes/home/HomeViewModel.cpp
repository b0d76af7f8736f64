#include "scenes/home/HomeViewModel.h"

#include "data/quest/BossRushData.h"
#include "data/quest/EventData.h"
#include "data/quest/StageView.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"

namespace ziz {

namespace {

/// The first of those that are the most important.
template <class Range, class Order>
auto MostImportant(Range const& all, Order order)
{
    auto const found = std::ranges::max_element(all, {}, order);
    return found == std::ranges::end(all) ? typename Range::value_type() : *found;
}

}

void HomeViewModel::Load(DateTime now)
{
    auto const isActive = [now](auto const& row) { return row.IsActive(now); };
    banners = Master::HomeBannerMaster::Where(isActive);
    std::ranges::stable_sort(banners, {}, [](auto const* banner) { return banner->order; });
    gacha = MostImportant(Master::GachaBannerMaster::Where(isActive), [](auto const* banner) { return banner->order; });
    auto const open = MostImportant(RuntimeData::Instance()->eventGroupData.events, [](auto const& one) { return one->master.priority; });
    event = open ? &open->master : nullptr;
    FindNextStage();
    FindBossRush();
}

/// Of the normal ones. With nothing left, the last.
void HomeViewModel::FindNextStage()
{
    auto const isCleared = [](auto const* stage) {
        auto const record = UserData::Instance()->userQuestStageData.Get(stage->id);
        return record && record->cleared;
    };
    auto const normal = Master::QuestStageMaster::Where(&Master::StageRecord::difficulty, int(Difficulty::Normal));
    auto const next = std::ranges::find_if_not(normal, isCleared);
    isNextStageCleared = next == normal.end();
    nextStage = !isNextStageCleared ? *next : normal.empty() ? nullptr : normal.back();
}

void HomeViewModel::FindBossRush()
{
    bossRush = nullptr;
    auto& rushes = RuntimeData::Instance()->bossRushGroupData;
    rushes.Reload();
    for (auto const& rush : rushes.bossRushes)
        if (rush->IsBossRushActive() && (!bossRush || rush->master.priority < bossRush->priority))
            bossRush = &rush->master;
}

}
