#include "data/quest/CampaignData.h"

#include "data/system/ServerClock.h"

namespace data::rt {

namespace {

using Campaign = Master::CampaignRecord;

constexpr int usual = 100;  // percent

/// None ever does harm: less fuel, more of everything else.
int RatioOf(Campaign const& campaign, CampaignBoon boon)
{
    static constexpr int Campaign::*ratios[] = {
        &Campaign::playerStaminaRatio, &Campaign::playerExpRatio, &Campaign::characterExpRatio, &Campaign::moneyRatio,
        &Campaign::WeaponDropRate, &Campaign::itemAmountRate, &Campaign::skillUpAmountRate};
    int const ratio = campaign.*ratios[size_t(boon)];
    if (ratio < 1)
        return usual;
    return boon == CampaignBoon::Stamina ? std::min(ratio, usual) : std::max(ratio, usual);
}

bool Contains(std::vector<int> const& ids, int id)
{
    return std::ranges::find(ids, id) != ids.end();
}

bool IsFor(Campaign const& campaign, CampaignType type, int playerLevel)
{
    auto const now = ServerClock::NetworkDate();
    bool const isAnyLevel = campaign.levelMin < 1 && campaign.levelMax < 1;
    return campaign.type == type && campaign.StartDate() <= now && now <= campaign.EndDate() &&
           (isAnyLevel || (campaign.levelMin <= playerLevel && playerLevel <= campaign.levelMax));
}

bool IsFor(CampaignDifficulty campaign, int difficulty)
{
    constexpr int normal = 1, hard = 2;
    return campaign == CampaignDifficulty::NormalAndHard || (campaign == CampaignDifficulty::Normal && difficulty == normal) ||
           (campaign == CampaignDifficulty::Hard && difficulty == hard);
}

}

Campaigns Campaigns::ForBattle(Records const& running, int chapterId, int difficulty, int playerLevel)
{
    Records found;
    std::ranges::copy_if(running, std::back_inserter(found), [&](auto const* campaign) {
        return ::data::rt::IsFor(*campaign, CampaignType::Battle, playerLevel) && Contains(campaign->chapterIds, chapterId) && ::data::rt::IsFor(campaign->difficulty, difficulty);
    });
    return Campaigns(std::move(found));
}

Campaigns Campaigns::ForExpedition(Records const& running, int expeditionId, int playerLevel)
{
    Records found;
    std::ranges::copy_if(running, std::back_inserter(found), [&](auto const* campaign) {
        return ::data::rt::IsFor(*campaign, CampaignType::Expedition, playerLevel) && Contains(campaign->targetIds, expeditionId);
    });
    return Campaigns(std::move(found));
}

int Campaigns::Change(CampaignBoon boon, int value) const
{
    int64_t changed = value;
    for (auto const* campaign : records)
        changed = (changed * RatioOf(*campaign, boon) + usual - 1) / usual;
    return int(std::min<int64_t>(changed, std::numeric_limits<int>::max()));
}

std::vector<CampaignMark> Campaigns::MarksOf(Record const& campaign)
{
    std::vector<CampaignMark> marks;
    for (auto const& [boon, name] : NamesOf(CampaignBoon()))
    {
        int const change = RatioOf(campaign, boon) - usual;
        if (boon == CampaignBoon::Stamina ? change < 0 : change > 0)
            marks.push_back({boon, fmt::format("{:+}%", change)});
    }
    return marks;
}

std::vector<CampaignMark> Campaigns::Marks() const
{
    std::vector<CampaignMark> marks;
    for (auto const* campaign : records)
        std::ranges::copy(MarksOf(*campaign), std::back_inserter(marks));
    return marks;
}

void CampaignData::SetCampaignIds(std::vector<int> ids)
{
    CampaignIds = std::move(ids);
    CampaignRecords.clear();
    for (int id : CampaignIds)
        if (auto const* campaign = Master::CampaignMaster::GetById(id))
            CampaignRecords.push_back(campaign);
}

}
