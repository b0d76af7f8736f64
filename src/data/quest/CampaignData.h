// The campaigns that run now, and what they change. The game server reckons with the same functions.
#pragma once

#include "data/user/Record.h"
#include "master/text/Campaign.h"

namespace data::rt {

ENUM(CampaignBoon, Stamina, PlayerExp, CharacterExp, Money, WeaponDrop, ItemAmount, SkillUpAmount)

/// An advantage as it is shown: "-50%" of fuel.
struct CampaignMark
{
    CampaignBoon boon{};
    std::string text;
};

/// All campaigns that apply to one quest or expedition now.
class Campaigns
{
public:
    using Record = Master::CampaignRecord;
    using Records = std::vector<Record const*>;

    static Campaigns ForBattle(Records const& running, int chapterId, int difficulty, int playerLevel);
    static Campaigns ForExpedition(Records const& running, int expeditionId, int playerLevel);

    /// What they make of a value, one after the other. Fractions are rounded up, so that no cost vanishes.
    int Change(CampaignBoon boon, int value) const;

    /// Each advantage of each campaign.
    std::vector<CampaignMark> Marks() const;
    static std::vector<CampaignMark> MarksOf(Record const& campaign);

    bool IsAny() const { return !records.empty(); }

private:
    explicit Campaigns(Records records) : records(std::move(records)) {}

    Records records;
};

class CampaignData
{
public:
    void SetCampaignIds(std::vector<int> ids);

    std::vector<int> CampaignIds;  ///< as the server names them
    Campaigns::Records CampaignRecords;  ///< of those that have a row

    Campaigns ForBattle(int chapterId, int difficulty, int playerLevel) const { return Campaigns::ForBattle(CampaignRecords, chapterId, difficulty, playerLevel); }
    Campaigns ForExpedition(int expeditionId, int playerLevel) const { return Campaigns::ForExpedition(CampaignRecords, expeditionId, playerLevel); }
};

}
