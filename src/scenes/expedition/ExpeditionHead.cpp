#include "scenes/expedition/ExpeditionHead.h"

#include "data/quest/ExpeditionTeam.h"
#include "data/quest/StageNumber.h"
#include "framework/assets/ExternalResources.h"
#include "master/quest/QuestStage.h"
#include "utility/Numbers.h"
#include "utility/Time.h"

namespace ziz {

CONTENT_COMPONENT(ExpeditionHead)

namespace {

std::string KindIcon(ExpeditionKind kind)
{
    switch (kind)
    {
    case ExpeditionKind::Extermination: return "icons/enemy.png";
    case ExpeditionKind::Defense: return "icons/skill_barrier.png";
    case ExpeditionKind::Development: return "icons/formation.png";
    case ExpeditionKind::Escort: return "icons/expedition.png";
    case ExpeditionKind::Collection: return "icons/present.png";
    case ExpeditionKind::Transport: return "icons/transfer.png";
    }
    return "icons/expedition.png";
}

/// What comes by chance first, then what is certain.
std::vector<data::rt::ItemContainer> PossibleRewards(int rewardId)
{
    auto rows = Master::ExpeditionRewardMaster::GetByRewardId(rewardId);
    std::ranges::stable_partition(rows, [](auto const* row) { return !row->fixedReward; });
    std::vector<data::rt::ItemContainer> rewards;
    for (auto const* row : rows)
        rewards.emplace_back(row->itemType, row->itemId, row->amount);
    return rewards;
}

}

void ExpeditionHead::Show(data::rt::Expedition const& expedition, size_t mostRewards)
{
    auto const& master = expedition.master;
    auto const* opening = Master::QuestStageMaster::GetById(master.questId);
    ExternalResources::ShowOrHide(kind, KindIcon(master.expeditionKind));
    title->SetText(master.title);
    stage->SetText(opening ? data::rt::StageNumber(*opening) : "");
    level->SetText(fmt::format("Lv {}", master.requireLevel));
    fuel->SetText(std::to_string(data::rt::FuelFor(master)));
    duration->SetText(CountdownText(std::chrono::minutes(master.time)));
    experience->SetText(fmt::format("経験値 +{}", GroupDigits(master.rewardExp)));
    rewards->Show(PossibleRewards(master.rewardId) | std::views::take(mostRewards));
}

}
