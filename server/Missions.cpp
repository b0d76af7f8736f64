#include "server/Missions.h"

#include "master/text/Mission.h"
#include "server/Belongings.h"

namespace server {

namespace {

template <class Change>
void Advance(PlayerData& player, Deed deed, int param, Change change)
{
    PrepareMissions(player);
    for (auto const* mission : Master::MissionMaster::Where(&Master::MissionRecord::missionKind, int(deed)))
        if (mission->param1 == 0 || mission->param1 == param)
        {
            auto& value = player.userMissionData.Get(mission->id)->achievementValue;
            value = std::min(change(value), mission->targetValue);
        }
}

}

void PrepareMissions(PlayerData& player)
{
    for (auto const* mission : Master::MissionMaster::GetAllRecords())
    {
        auto record = player.userMissionData.GetOrAdd(mission->id);
        if (record->id != 0)
            continue;
        record->id = NewRecordId(player);
        record->userId = player.userStatus.id;
    }
}

void Count(PlayerData& player, Deed deed, int times, int param)
{
    Advance(player, deed, param, [=](int value) { return value + times; });
}

void Reach(PlayerData& player, Deed deed, int reached)
{
    Advance(player, deed, 0, [=](int value) { return std::max(value, reached); });
}

}
