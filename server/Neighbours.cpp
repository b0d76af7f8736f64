#include "server/Neighbours.h"

#include "data/system/TutorialManager.h"
#include "master/battle/BattleStage.h"
#include "master/character/Character.h"
#include "server/BossrushPeriods.h"
#include "server/Growth.h"
#include "server/NewPlayer.h"
#include "utility/Cipher.h"
#include "utility/Hash.h"

namespace server {

namespace {

struct Neighbour
{
    std::string_view name;
    std::string_view message;
    int playerExp;
    int pilotExp;
    int daysAway;  ///< when others look him up
};

constexpr Neighbour neighbours[] = {
    {"ミナト", "港の夜警をしています", 300, 2'000, 0},       {"セツナ", "雪灯りを探して", 900, 5'000, 1},
    {"ハルカ", "今日も出撃日和", 60, 500, 2},                {"レン", "連戦、待っています", 6'000, 40'000, 3},
    {"ユキ", "初心者です、よろしく", 0, 0, 4},               {"カイ", "海沿いの小隊長", 2'500, 15'000, 5},
    {"ソラ", "空いた時間にのんびり", 1'200, 8'000, 6},       {"アオイ", "毎日ログイン中", 4'000, 25'000, 0},
    {"リク", "重装甲が好き", 1'800, 10'000, 8},              {"ナギ", "静かな海を守る", 500, 3'000, 9},
    {"トワ", "ランキングで会いましょう", 9'000, 80'000, 0},  {"イオリ", "フォロー歓迎", 150, 1'000, 1},
};
constexpr int64_t firstId = 900'000'001;  // below those of other players
constexpr int followers = 3;

bool AreSettled(Game& game) { return !game.follows.FindByName(neighbours[0].name).empty(); }

PlayerData Make(Neighbour const& neighbour, int64_t id)
{
    auto data = NewPlayer(id, std::string(neighbour.name), TutorialStep::End);
    data.userStatusData.playerMessage = data.userStatusData.unitComment = neighbour.message;
    AddPlayerExp(data, neighbour.playerExp);
    for (auto const& pilot : data.userCharacterData.data)
        AddExp(data, *pilot, neighbour.pilotExp);
    // Each shows another of his pilots, with a machine of his own.
    auto const& pilots = data.userCharacterData.data;
    auto const& machines = data.userZurData.data;
    if (!pilots.empty() && !machines.empty())
    {
        data.userStatusData.unitZurId = machines[size_t(id) % machines.size()]->id;
        auto const& shown = *pilots[size_t(id) % pilots.size()];
        data.userStatusData.unitCharacterId = shown.id;
        data.userStatusData.playerIconId = data.userStatusData.playerStaffId = shown.characterId;
    }
    return data;
}

/// Those of single battles do, not those on a map.
bool HasClearTimes(QuestKind kind)
{
    using enum QuestKind;
    return kind == Material || kind == Ticket || kind == Event || kind == Hive || kind == DefenseBattle;
}

/// Who has played longer is faster.
void EnterClearTimes(Game& game, PlayerData const& data)
{
    auto const squad = ShowSquad(data, SquadOf(data, 1));
    int const skill = data.userStatusData.playerLevel;
    for (auto const* stage : Master::BattleStageMaster::GetAllRecords())
        if (HasClearTimes(stage->questKind))
            game.rankings.Enter(Rankings::Contest::ClearTime, stage->id, data.userStatusData.id, 18'000 - 150 * skill, squad);
}

/// Who has played longer scores more.
void EnterScores(Game& game, PlayerData const& data, Master::BossrushRecord const& rush, int period)
{
    auto const squad = ShowSquad(data, SquadOf(data, 1));
    int const score = 300 + 60 * data.userStatusData.playerLevel;
    auto const enter = [&](int quest, int points) {
        game.rankings.Enter(Rankings::Contest::BossRush, RankedAs(rush.id, period, quest), data.userStatusData.id, points, squad);
    };
    auto const quests = Master::BossrushQuestMaster::GetByBossRushId(rush.id);
    for (auto const* quest : quests)
        enter(quest->id, score);
    enter(0, score * int(quests.size()));
}

/// Last week's scores can still be seen.
void ForgetOldScores(Game& game, Master::BossrushRecord const& rush, int period)
{
    int const lastWeek = period - 7;
    game.rankings.ForgetBefore(Rankings::Contest::BossRush, RankedAs(rush.id, lastWeek, 0));
    for (auto const* quest : Master::BossrushQuestMaster::GetByBossRushId(rush.id))
        game.rankings.ForgetBefore(Rankings::Contest::BossRush, RankedAs(rush.id, lastWeek, quest->id));
}

void Settle(Game& game)
{
    for (int64_t id = firstId; auto const& neighbour : neighbours)
    {
        auto const data = Make(neighbour, id);
        game.players.Add(id, ToHex(RandomBytes(16)), data);
        game.follows.SetName(id, neighbour.name);
        EnterClearTimes(game, data);
        if (id > firstId)
            game.follows.Store({id, id - 1, ServerClock::NetworkTime()});
        ++id;
    }
}

}

void SettleNeighbours(Game& game)
{
    if (Master::CharacterMaster::GetAllRecords().empty())
        return;
    Transaction transaction(game.database);
    if (!AreSettled(game))
        Settle(game);
    transaction.Commit();
}

DateTime LastSeen(PlayerData const& player)
{
    auto const number = size_t(player.userStatusData.id - firstId);
    if (number < std::size(neighbours))
        return ServerClock::NetworkDate() - std::chrono::days(neighbours[number].daysAway);
    return std::max(player.joined, player.lastSeen);
}

void Compete(Game& game, Master::BossrushRecord const& rush, int period)
{
    auto const hasBegun = [&] { return !game.rankings.LatestOf(Rankings::Contest::BossRush, RankedAs(rush.id, period, 0), firstId).empty(); };
    if (hasBegun() || !AreSettled(game))
        return;
    Transaction transaction(game.database);
    transaction.Begin();  // others who look at the same time wait here
    if (!hasBegun())
    {
        ForgetOldScores(game, rush, period);
        for (int64_t id = firstId; id < firstId + int64_t(std::size(neighbours)); ++id)
            EnterScores(game, *game.players.Get(id), rush, period);
    }
    transaction.Commit();
}

static int64_t NeighbourOf(int64_t first, int number)
{
    return firstId + (first + number) % int64_t(std::size(neighbours));
}

static void Greet(Game& game, int64_t player, int64_t first)
{
    for (int i = 0; i < followers; ++i)
        game.follows.Store({NeighbourOf(first, i), player, ServerClock::NetworkTime()});
}

/// The next ones for each player.
void Welcome(Game& game, int64_t player)
{
    if (AreSettled(game))
        Greet(game, player, player);
}

/// The same ones for each sample.
void Befriend(Game& game, int64_t player, int count)
{
    constexpr int64_t first = 2;
    if (!AreSettled(game))
        return;
    Greet(game, player, first);
    for (int i = 1; i <= count; ++i)  // not the first of the followers
        game.follows.Store({player, NeighbourOf(first, i), ServerClock::NetworkTime()});
}

}
