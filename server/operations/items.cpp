// A player's items, his mail, and the missions that bring him more.
#include "api/SyncRecords.h"
#include "master/text/Mission.h"
#include "server/Belongings.h"
#include "server/operations/Families.h"

namespace server {

namespace {

ITEM_INFO_RES Items(PlayerView const& player) { return {player.data.userItemData.data, player.data.userItemExpireData.data}; }
MAIL_INFO_RES Mails(PlayerView const& player) { return {player.data.userMailData.data}; }

/// Every mission has a record: the game shows no others.
MISSION_INFO_RES Missions(Player& player)
{
    for (auto const* mission : Master::MissionMaster::GetAllRecords())
    {
        auto record = player.data.userMissionData.GetOrAdd(mission->id);
        if (record->id != 0)
            continue;
        record->id = NewRecordId(player.data);
        record->userId = player.id;
    }
    return {player.data.userMissionData.data};
}

/// No gacha gives exchange points yet, so that none can expire.
NO_CONTENT DropExpiredExchangePoints(PlayerView const&)
{
    return {};
}

}

Operations ItemOperations()
{
    static constexpr Operation operations[] = {
        On<Items>("item/info"),
        On<Mails>("mail/info"),
        On<Missions>("mission/info"),
        On<DropExpiredExchangePoints>("exchange/expired"),
    };
    return operations;
}

}
