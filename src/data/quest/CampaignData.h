// The campaigns that run now, and what they change.
#pragma once

#include "data/user/Record.h"
#include "master/text/Campaign.h"

namespace data::rt {

class CampaignData
{
public:
    /// As the server names them. Those without a row are left out.
    void SetCampaignIds(std::vector<int> const& ids);

    std::vector<Master::CampaignRecord const*> CampaignRecords;

    /// Null if none applies to a player of this level now.
    Master::CampaignRecord const* ForBattle(int chapterId, int difficulty, int playerLevel) const;
    Master::CampaignRecord const* ForExpedition(int expeditionId, int playerLevel) const;
};

}
