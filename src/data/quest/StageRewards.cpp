#include "data/quest/StageRewards.h"

namespace data::rt {

namespace {

std::string Chance(int weight, int total)
{
    constexpr int medium = 30, high = 70, sure = 100;
    int const share = total > 0 ? weight * 100 / total : 0;
    return share < medium ? "抽選（低）" : share < high ? "抽選（中）" : share < sure ? "抽選（高）" : "抽選（確定）";
}

}

std::vector<StageReward> RewardsToShow(std::vector<ItemContainer> const& rewards, bool isCleared, bool hasAllStars)
{
    int total = 0;
    for (auto const& reward : rewards)
        total += reward.slotType == SlotType::Lottery ? reward.weight : 0;

    std::vector<StageReward> shown;
    for (auto const& reward : rewards)
        switch (reward.slotType)
        {
        case SlotType::Clear: shown.push_back({reward, "初回（確定）", isCleared}); break;
        case SlotType::Star3: shown.push_back({reward, "★3（確定）", hasAllStars}); break;
        case SlotType::Fixed: shown.push_back({reward, "確定"}); break;
        case SlotType::EventPoint: shown.push_back({reward, fmt::format("平均 {}", reward.amount)}); break;
        case SlotType::Lottery:
            if (reward.weight > 0)
                shown.push_back({reward, Chance(reward.weight, total)});
            break;
        default: shown.push_back({reward}); break;
        }
    std::ranges::stable_partition(shown, [](StageReward const& reward) { return !reward.isReceived; });
    return shown;
}

}
