#include "scenes/expedition/ExpeditionHead.h"

#include "data/quest/ExpeditionTeam.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "master/quest/QuestStage.h"
#include "scenes/expedition/ExpeditionRewards.h"
#include "utility/Time.h"

namespace ziz {

CONTENT_COMPONENT(ExpeditionHead)

std::string IconOf(ExpeditionKind kind)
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

data::rt::Campaigns CampaignsOn(int expeditionId)
{
    auto const& runtime = *RuntimeData::Instance();
    return runtime.campaignData.ForExpedition(expeditionId, runtime.userStatus.playerLevel());
}

/// One of those that come by chance, then what is certain.
static std::vector<data::rt::StageReward> RewardsInShort(int rewardId)
{
    auto rewards = PossibleRewards(rewardId);
    auto const certain = std::ranges::stable_partition(rewards, [](auto const& reward) { return reward.when.empty(); });
    if (certain.begin() != rewards.begin())
        rewards.erase(rewards.begin() + 1, certain.begin());
    return rewards;
}

void ExpeditionHead::Show(data::rt::Expedition const& expedition, size_t mostRewards)
{
    auto const& master = expedition.master;
    ExternalResources::ShowOrHide(kind, IconOf(master.expeditionKind));
    title->SetText(master.title);
    stage->SetText(Master::OrDefault(Master::QuestStageMaster::GetById(master.questId)).subtitle);
    level->SetText(fmt::format("Lv {}", master.requireLevel));
    fuel->SetText(std::to_string(data::rt::FuelFor(master)));
    duration->SetText(CountdownText(std::chrono::minutes(master.time)));
    experience->SetText(fmt::format("経験値 +{}", CampaignsOn(master.id).Change(data::rt::CampaignBoon::CharacterExp, master.rewardExp)));
    rewards->Show(RewardsInShort(master.rewardId) | std::views::take(mostRewards), [](ItemIcon& icon, auto const& reward) {
        icon.Show(reward.item);
        icon.Object().Find("chance")->SetActive(reward.when.empty());
    });
}

}
