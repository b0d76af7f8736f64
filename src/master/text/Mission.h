// The missions and their rewards.
#pragma once

#include "master/Enums.h"
#include "master/Table.h"

namespace ziz {

/// Where a mission's button leads.
ENUM(MissionSceneKind,
     None, Home, Warehouse, Gacha, EventGacha, Recruitment, QuestTop, NormalQuest, HardQuest, DailyQuest, TicketQuest,
     Character, Zur, Follow, ShopIngot = 15, ShopPack, ShopUtility, ShopItem, EventExchange, EventQuestTop, Expedition,
     Recycle, DictionaryChara, DictionaryZur, DictionaryWeapon, Mission, Vuveror, Hive)

}

namespace ziz::Master {

struct MissionRewardRecord
{
    int id = 0;
    int rewardId = 0;
    ItemContainerType itemType{};
    int itemId = 0;
    int amount = 0;

    FIELDS(MissionRewardRecord, id, rewardId, itemType, itemId, amount)
};

class MissionRewardMaster : public Table<MissionRewardMaster, int, MissionRewardRecord>
{
public:
    static constexpr std::string_view FileName = "MissionRewardData";

    static Rows GetByRewardId(int rewardId) { return Where(&Record::rewardId, rewardId); }
};

/// The server counts what `missionKind` and its parameters say.
struct MissionRecord
{
    int id = 0;
    int eventId = 0;
    int priority = 0;  ///< lowest first
    int parentMissionId = 0;
    int inherit = 0;
    int number = 0;
    std::string title;
    int missionKind = 0;
    int targetValue = 0;
    int param1 = 0, param2 = 0, param3 = 0;
    int rewardId = 0;
    MissionSceneKind sceneKind{};
    int sceneParam = 0;  ///< the gacha, for EventGacha
    MissionType missionType{};

    MissionRewardMaster::Rows rewards() const { return MissionRewardMaster::GetByRewardId(rewardId); }

    FIELDS(MissionRecord, id, eventId, priority, parentMissionId, inherit, number, title, missionKind, targetValue, param1,
           param2, param3, rewardId, sceneKind, sceneParam, missionType)
};

class MissionMaster : public Table<MissionMaster, int, MissionRecord>
{
public:
    static constexpr std::string_view FileName = "MissionData";

    static Record const* GetByMissionId(int id) { return GetRecord(id); }
    static Rows GetByEventId(int eventId) { return Where(&Record::eventId, eventId); }
};

}
