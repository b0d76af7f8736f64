#include "scenes/home/HomeViewModel.h"

#include "data/user/UserData.h"

namespace ziz {

void HomeViewModel::Load(DateTime now)
{
    auto isActive = [now](auto const& row) { return row.IsActive(now); };
    banners = Master::HomeBannerMaster::Where(isActive);
    std::ranges::stable_sort(banners, {}, [](auto const* banner) { return banner->order; });
    auto gachas = Master::GachaBannerMaster::Where(isActive);
    auto highest = std::ranges::max_element(gachas, {}, [](auto const* banner) { return banner->order; });
    gacha = highest == gachas.end() ? nullptr : *highest;
    FindNextStage();
    FindEvent();
}

void HomeViewModel::FindNextStage()
{
    constexpr int normal = 1;
    auto const& reached = UserData::Instance()->userQuestStageData;
    for (auto const* stage : Master::QuestStageMaster::Where(&Master::StageRecord::difficulty, normal))
    {
        auto record = reached.Get(stage->id);
        nextStage = stage;
        isNextStageCleared = record && record->cleared;
        if (!isNextStageCleared)
            return;
    }
}

void HomeViewModel::FindEvent()
{
    event = nullptr;
    for (int id : UserData::Instance()->currentEvents)
        if (auto const* one = Master::EventMaster::GetById(id); one && (!event || one->priority > event->priority))
            event = one;
}

}
