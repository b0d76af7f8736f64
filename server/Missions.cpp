#include "server/Missions.h"

#include "master/event/Event.h"
#include "master/text/Mission.h"
#include "server/Belongings.h"
#include "server/Growth.h"
#include "server/Offer.h"

namespace server {

namespace {

template <class Change>
void Advance(PlayerData& player, Deed deed, int param, Change change)
{
    PrepareMissions(player);
    for (auto const* mission : Master::MissionMaster::Where(&Master::MissionRecord::missionKind, int(deed)))
        if (auto const record = player.mission.Get(mission->id); record && (mission->param1 == 0 || mission->param1 == param))
            record->achievementValue = std::min(change(record->achievementValue), mission->targetValue);
}

/// Most follow each other: one opens when the reward of the one before has been received. Those of an event open with it.
bool IsOpen(PlayerData const& player, Master::MissionRecord const& mission)
{
    auto const* event = Master::EventMaster::GetById(mission.eventId);
    if (event && !IsOnOffer(*event))
        return false;
    if (mission.parentMissionId == 0)
        return true;
    auto const before = player.mission.Get(mission.parentMissionId);
    return before && before->isReceived;
}

template <class Table, class Amount>
int Sum(Table const& table, Amount amountOf)
{
    int sum = 0;
    for (auto const& record : table.data)
        sum += amountOf(*record);
    return sum;
}

/// As far as the player's records still tell it.
int DoneSoFar(PlayerData const& player, Deed deed, int param)
{
    auto const aboveFirst = [](std::initializer_list<int> levels) {
        int steps = 0;
        for (int const level : levels)
            steps += std::max(level - 1, 0);
        return steps;
    };
    switch (deed)
    {
    case Deed::WinStage:
        return Sum(player.userQuestStage, [&](auto const& stage) { return int(stage.cleared && (param == 0 || stage.stageId == param)); });
    case Deed::PilotLevel:
    {
        int highest = 0;
        for (auto const& pilot : player.userCharacterData.data)
            highest = std::max(highest, LevelOf(*pilot));
        return highest;
    }
    case Deed::Draw:
    {
        int draws = player.tutorialDraw.isAccepted;
        for (auto const& [gachaId, times] : player.gachaDraws)
            draws += times;
        return draws;
    }
    case Deed::Follow: return player.userStatusData.followCount;
    case Deed::RaiseSkill:
        return Sum(player.userCharacterData, [&](auto const& one) { return aboveFirst({one.characterSkillLv, one.passiveSkillLv, one.exPassiveSkillLv}); }) +
               Sum(player.userZurData, [&](auto const& one) { return aboveFirst({one.zurSkillLv, one.passiveSkillLv_1, one.passiveSkillLv_2}); });
    case Deed::BreakLimit:
        return Sum(player.userCharacterData, [&](auto const& one) { return aboveFirst({one.exceedLimitStage}); }) +
               Sum(player.userZurData, [&](auto const& one) { return aboveFirst({one.exceedLimitStage}); });
    default: return 0;
    }
}

/// Those of a day, a week or an event begin anew.
int DoneBefore(PlayerData const& player, Master::MissionRecord const& mission)
{
    bool const isLasting = mission.missionType == MissionType::Onetime || mission.missionType == MissionType::Beginner;
    return isLasting ? std::min(DoneSoFar(player, Deed(mission.missionKind), mission.param1), mission.targetValue) : 0;
}

}

void PrepareMissions(PlayerData& player)
{
    for (auto const* mission : Master::MissionMaster::GetAllRecords())
    {
        if (player.mission.Get(mission->id) || !IsOpen(player, *mission))
            continue;
        auto record = player.mission.GetOrAdd(mission->id);
        record->id = NewRecordId(player);
        record->userId = player.userStatusData.id;
        record->achievementValue = DoneBefore(player, *mission);
    }
}

void Believe(UserMission& mission, int achieved)
{
    auto const& master = Master::OrDefault(Master::MissionMaster::GetByMissionId(mission.missionId));
    bool const isCounted = master.missionKind >= int(Deed::LogIn) && master.missionKind <= int(Deed::Trade);
    if (!isCounted)
        mission.achievementValue = std::max(mission.achievementValue, std::min(achieved, master.targetValue));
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
