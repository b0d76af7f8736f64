#include "data/quest/CampaignData.h"

#include "data/system/ServerClock.h"

namespace data::rt {

namespace {

using Campaign = Master::CampaignRecord;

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

void CampaignData::SetCampaignIds(std::vector<int> const& ids)
{
    CampaignRecords.clear();
    for (int id : ids)
        if (auto const* campaign = Master::CampaignMaster::GetById(id))
            CampaignRecords.push_back(campaign);
}

Campaign const* CampaignData::ForBattle(int chapterId, int difficulty, int playerLevel) const
{
    auto found = std::ranges::find_if(CampaignRecords, [&](auto const* campaign) {
        return IsFor(*campaign, CampaignType::Battle, playerLevel) && Contains(campaign->chapterIds, chapterId) && IsFor(campaign->difficulty, difficulty);
    });
    return found == CampaignRecords.end() ? nullptr : *found;
}

Campaign const* CampaignData::ForExpedition(int expeditionId, int playerLevel) const
{
    auto found = std::ranges::find_if(CampaignRecords, [&](auto const* campaign) {
        return IsFor(*campaign, CampaignType::Expedition, playerLevel) && Contains(campaign->targetIds, expeditionId);
    });
    return found == CampaignRecords.end() ? nullptr : *found;
}

}
