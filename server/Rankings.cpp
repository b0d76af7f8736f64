#include "server/Rankings.h"

#include "data/quest/SquadRules.h"
#include "data/runtime/StandardWeapon.h"
#include "platform/Json.h"
#include "utility/Cipher.h"
#include "utility/Hash.h"

namespace server {

namespace {

constexpr int shown = 100;

data::rt::Weapon WeaponOf(PlayerData const& player, data::rt::Unit const& unit)
{
    auto const carried = unit.isLending ? player.runningQuest.lent.weapon : player.userWeaponData.getById(unit.zur->UserWeaponId());
    data::rt::Weapon weapon;
    weapon.Init(carried ? carried : data::rt::StandardWeapon(unit.zur->MasterRow().defaultWeaponId));
    return weapon;
}

void AddUnit(PlayerData const& player, int place, data::rt::Unit const& unit, RankedSquad& squad)
{
    auto const weapon = WeaponOf(player, unit);
    squad.organizeView.push_back({.unitNumber = place, .characterId = unit.character->CharacterId(), .characterLevel = unit.character->Level(),
                                  .characterExceedLimitStage = unit.character->ExceedLimitStage(),
                                  .supportCharacterId = unit.supportCharacter ? unit.supportCharacter->CharacterId() : 0, .zurId = unit.zur->ZurId(),
                                  .weaponId = weapon.WeaponId(), .mercenary = unit.isLending});
    auto const pilots = data::rt::Unit{.character = unit.character, .supportCharacter = unit.supportCharacter}.TeamPower();
    auto& power = squad.power;
    power.character += pilots[0];
    power.support += pilots[1];
    power.zur += unit.zur->Durable();
    power.weapon += weapon.FirePower() + weapon.Attack();
    power.total = power.character + power.support + power.zur + power.weapon;
}

}

RankedSquad ShowSquad(PlayerData const& player, data::rt::Squad const& units)
{
    RankedSquad squad{.stamina = data::rt::FuelOf(units, player.runningQuest.lent.isFriends)};
    for (int place = 1; auto const& unit : units)
    {
        if (unit.isValid())
            AddUnit(player, place, unit, squad);
        ++place;
    }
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

void Rankings::ForgetBefore(Contest contest, int64_t id)
{
    database.Run("DELETE FROM results WHERE contest = ?1 AND id < ?2 AND id & 0xffffffff = ?2 & 0xffffffff", int(contest), id);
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
