#include "scenes/expedition/ExpeditionHead.h"

#include "app/window/DialogManager.h"
#include "data/quest/ExpeditionTeam.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerClock.h"
#include "framework/assets/ExternalResources.h"
#include "master/quest/QuestStage.h"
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

void ExpeditionHead::OnWake()
{
    listButton->onClick.Subscribe(*this, [this] { DialogManager::Open<ExpeditionRewardListWindow>(rewardId).Forget(); });
}

/// One of those that come by chance, then what is certain; the list has the rest.
static std::vector<data::rt::ItemContainer> RewardsInShort(int rewardId)
{
    constexpr size_t most = 3;
    auto rewards = PossibleRewards(rewardId);
    auto const isChance = [](auto const& reward) { return reward.slotType == SlotType::Lottery; };
    auto const certain = std::ranges::stable_partition(rewards, isChance);
    if (certain.begin() != rewards.begin())
        rewards.erase(rewards.begin() + 1, certain.begin());
    rewards.resize(std::min(rewards.size(), most));
    return rewards;
}

void ExpeditionHead::Show(data::rt::Expedition const& expedition)
{
    auto const& master = expedition.master;
    rewardId = master.rewardId;
    ExternalResources::ShowOrHide(kind, IconOf(master.expeditionKind));
    title->SetText(master.title);
    stage->SetText(Master::OrDefault(Master::QuestStageMaster::GetById(master.questId)).subtitle);
    level->SetText(fmt::format("LV {}", master.requireLevel));
    fuel->SetText(std::to_string(data::rt::FuelFor(master)));
    experience->SetText(fmt::format("経験値 {}", CampaignsOn(master.id).Change(data::rt::CampaignBoon::CharacterExp, master.rewardExp)));
    rewards->Show(RewardsInShort(rewardId));
    ShowTime(expedition);
}

void ExpeditionHead::ShowTime(data::rt::Expedition const& expedition)
{
    bool const isAway = !expedition.isComplete() && expedition.record->status == UserExpedition::Expedition;
    TimeSpan left = std::chrono::minutes(expedition.master.time);
    if (isAway)
        left = std::chrono::seconds(expedition.record->completedTime.UnixTime() - ServerClock::NetworkTime());
    else if (expedition.isComplete())
        left = TimeSpan(0);
    time->SetText(CountdownText(left));
    time->SetColor(ParseColor(isAway ? "bad" : "sand").value());
}

}
