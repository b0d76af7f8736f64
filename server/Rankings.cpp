#include "server/Rankings.h"

#include "data/runtime/Unit.h"
#include "platform/Json.h"
#include "utility/Cipher.h"
#include "utility/Hash.h"

namespace server {

namespace {

constexpr int shown = 100;

template <class View, class Record>
std::shared_ptr<View> ViewOf(std::shared_ptr<Record> const& record)
{
    if (!record)
        return nullptr;
    auto view = std::make_shared<View>();
    view->Init(record);
    return view;
}

void AddUnit(PlayerData const& player, UserOrganize const& place, RankedSquad& squad)
{
    auto const zur = player.userZurData.getById(place.userZurId);
    auto const weapon = ViewOf<data::rt::Weapon>(zur ? player.userWeaponData.getById(zur->userWeaponId) : nullptr);
    data::rt::Unit const unit{.character = ViewOf<data::rt::Character>(player.userCharacterData.getById(place.userCharacterId)),
                              .supportCharacter = ViewOf<data::rt::Character>(player.userCharacterData.getById(place.supportUserCharacterId))};
    if (!unit.character || !zur)
        return;

    squad.organizeView.push_back({.unitNumber = place.unitNumber, .characterId = unit.character->CharacterId(), .characterLevel = unit.character->Level(),
                                  .characterExceedLimitStage = unit.character->UserData()->exceedLimitStage,
                                  .supportCharacterId = unit.supportCharacter ? unit.supportCharacter->CharacterId() : 0, .zurId = zur->zurId,
                                  .weaponId = weapon ? weapon->WeaponId() : 0});
    auto const strength = unit.TeamPower();
    auto& power = squad.power;
    power.character += strength[0];
    power.support += strength[1];
    power.zur += zur->durable;
    power.weapon += weapon ? weapon->FirePower() + weapon->Attack() : 0;
    power.total = power.character + power.support + power.zur + power.weapon;
    squad.stamina += unit.Stamina();
}

}

RankedSquad ShowSquad(PlayerData const& player, int organizeNumber)
{
    RankedSquad squad;
    for (auto const& place : player.userOrganizeData.data)
        if (place->organizeNumber == organizeNumber)
            AddUnit(player, *place, squad);
    return squad;
}

Rankings::Rankings(Database& database) : database(database)
{
    database.Run("CREATE TABLE IF NOT EXISTS results (contest INTEGER, id INTEGER, player INTEGER, value INTEGER, time INTEGER, reportId TEXT, squad TEXT)");
    database.Run("CREATE INDEX IF NOT EXISTS resultsByValue ON results (contest, id, value)");
    database.Run("CREATE INDEX IF NOT EXISTS resultsByTime ON results (contest, id, time)");
    database.Run("CREATE INDEX IF NOT EXISTS resultsByPlayer ON results (player, contest, id)");
}

void Rankings::Enter(Contest contest, int64_t id, int64_t player, int64_t value, RankedSquad const& squad)
{
    database.Run("INSERT INTO results VALUES (?, ?, ?, ?, ?, ?, ?)", int(contest), id, player, value, ServerClock::NetworkTime(),
                 ToHex(RandomBytes(8)), ToJson(squad));
    constexpr auto others = "DELETE FROM results WHERE contest = ?1 AND id = ?2 AND player = ?3"
                            " AND rowid != (SELECT rowid FROM results WHERE contest = ?1 AND id = ?2 AND player = ?3 ORDER BY value * ?4, time LIMIT 1)"
                            " AND rowid != (SELECT MAX(rowid) FROM results WHERE contest = ?1 AND id = ?2 AND player = ?3)";
    database.Run(others, int(contest), id, player, contest == Contest::ClearTime ? 1 : -1);
}

void Rankings::Forget(int64_t player)
{
    database.Run("DELETE FROM results WHERE player = ?", player);
}

std::vector<Rankings::Result> Rankings::Best(Contest contest, int64_t id)
{
    if (contest == Contest::ClearTime)
        return database.FindAll<Result>("SELECT player, MIN(value) AS value, time, reportId, squad FROM results WHERE contest = ? AND id = ? "
                                        "GROUP BY player ORDER BY 2, time LIMIT ?", int(contest), id, shown);
    return database.FindAll<Result>("SELECT player, MAX(value) AS value, time, reportId, squad FROM results WHERE contest = ? AND id = ? "
                                    "GROUP BY player ORDER BY 2 DESC, time LIMIT ?", int(contest), id, shown);
}

std::vector<Rankings::Result> Rankings::Latest(Contest contest, int64_t id)
{
    return database.FindAll<Result>("SELECT * FROM results WHERE contest = ? AND id = ? ORDER BY time DESC LIMIT ?", int(contest), id, shown);
}

std::vector<Rankings::Result> Rankings::LatestOf(Contest contest, int64_t id, int64_t player)
{
    return database.FindAll<Result>("SELECT * FROM results WHERE contest = ? AND id = ? AND player = ? ORDER BY time DESC LIMIT ?", int(contest), id,
                                    player, shown);
}

}
