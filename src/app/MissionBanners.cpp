#include "app/MissionBanners.h"

#include "api/Api.h"
#include "api/ItemApi.h"
#include "app/Announcements.h"
#include "data/user/UserData.h"
#include "master/text/Mission.h"

namespace ziz {

void MissionBanners::OnCreate()
{
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) { isChanged |= changed.Has(PlayerPart::Missions); });
    Watch().Forget();
}

Task<> MissionBanners::Watch()
{
    while (true)
    {
        co_await Until([this] { return isChanged && Announcements::MayInterrupt(); });
        isChanged = false;
        FindAchieved();
    }
}

void MissionBanners::FindAchieved()
{
    std::vector<int> told;
    for (auto const& mission : UserData::Instance()->userMissionData.data)
    {
        auto const* row = Master::MissionMaster::GetById(mission->missionId);
        if (!row || mission->isNotified || mission->achievementValue < row->targetValue)
            continue;
        Announcements::Instance().Say(fmt::format("Mission {}", row->title));
        told.push_back(row->id);
    }
    if (!told.empty())
        Api<ItemApi>().MissionUpdateNotified(std::move(told)).Forget();
}

}
