// How many quests a game server carries through when 200 players play at once, each with its own requests and battles.
#include "api/AccountRecords.h"
#include "api/GameServerProcess.h"
#include "api/ProtocolRecords.h"
#include "api/QuestRecords.h"
#include "api/Result.h"
#include "platform/Json.h"

#include <benchmark/benchmark.h>
#include <httplib.h>

#include <atomic>
#include <thread>

using namespace ziz;

namespace {

// Starts a game server with a data folder of its own and lets many players go through one quest at
// the same time. Each Player signs up when constructed and then sends the requests of the quest
// one after another, passing on the ids from earlier answers. Failures don't stop anything: they
// add to a counter shared by all threads, which should be read along with the speed.
constexpr int Players = 200;
constexpr int Stage = 1, Battles[] = {1011, 1012};  ///< the first of the main quest, and the groups on its map

std::atomic<int> errors = 0;

/// A new player with his own connection.
class Player
{
public:
    Player(std::string const& url, int number) : http(url), number(number)
    {
        // With so many requests at once an answer may be long in coming, and a timeout would count
        // as an error.
        http.set_read_timeout(std::chrono::seconds(60));
        // This first request goes out with an empty token; the later ones carry the one it
        // returns.
        token = Ask<USER_ADD_RES>("user/add", USER_ADD_REQ{.playerName = fmt::format("P{}", number), .password = std::string(32, '0')}).token;
    }

    void PlayQuest()
    {
        auto const quest = Ask<QUEST_START_RES>("quest/main/begin", QUEST_START_REQ{.stageId = Stage, .organizeNumber1 = 1}).userStageId;
        for (int stage : Battles)
        {
            auto const battle = Ask<BATTLE_START_RES>("battle/begin", BATTLE_START_REQ{.stageId = stage, .organizeNumber1 = 1}).userStageId;
            // Only the second battle, 1012, is marked as the final one.
            BATTLE_END_REQ const won{.battleType = 1, .userQuestStageId = quest, .userStageId = battle, .action = "W", .isFinal = stage == Battles[1]};
            auto const result = Ask<BATTLE_END_RES>("battle/finish", won);
            // A won battle has to bring a drop or a reward. If the request itself failed, the
            // empty answer counts here once more, after Ask has counted it.
            errors += result.drop.empty() && result.reward.empty();
        }
        Ask<ChangedRecords>("quest/main/finish", QUEST_END_REQ{.userQuestStageId = quest});
    }

private:
    template <class Answer>
    Answer Ask(std::string_view path, auto const& request)
    {
        // The id is new for each request: player 7 signs up with 7-1, begins the quest with 7-2
        // and the first battle with 7-3.
        httplib::Headers const headers{{"x-token", token}, {"x-request-id", fmt::format("{}-{}", number, ++requests)}};
        auto const reply = http.Post(fmt::format("/api/v1/{}", path), headers, ToJson(Content<std::decay_t<decltype(request)>>{request}), "application/json");
        // A lost connection gives no reply, so the body is read only after that check. It is
        // parsed twice: first for success, then for the content.
        if (reply && FromJson<CommonResponse>(reply->body).IsSuccess())
            return FromJson<Content<Answer>>(reply->body).content;
        ++errors;
        return {};
    }

    httplib::Client http;
    int const number;
    int requests = 0;
    std::string token;
};

void PlayersPlayAQuestToItsEnd(benchmark::State& state)
{
    auto const build = std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path();
    // The process id keeps runs at the same time out of each other's data.
    auto const data = build / "tmp" / fmt::format("players-{}", getpid());
    {
        // Lives in an inner block, so that the server is gone before its folder is removed.
        GameServerProcess const server({.data = data, .content = build / "content"});
        errors = 0;
        int number = 0;
        for (auto _ : state)
        {
            // Signing up isn't timed. The numbers go on from one iteration to the next, so no name
            // comes twice.
            state.PauseTiming();
            std::vector<std::unique_ptr<Player>> players;
            while (players.size() < Players)
                players.push_back(std::make_unique<Player>(server.Url(), ++number));
            state.ResumeTiming();

            // Declared after the players, so it is destroyed first: each jthread joins there,
            // before its player goes, and the waiting falls into the measured time.
            std::vector<std::jthread> threads;
            for (auto const& player : players)
                threads.emplace_back([&] { player->PlayQuest(); });
        }
    }
    std::filesystem::remove_all(data);
    state.counters["errors"] = double(errors.load());
    state.counters["quests_a_second"] = benchmark::Counter(double(state.iterations()) * Players, benchmark::Counter::kIsRate);
}

// Real time, because this thread mostly waits while the server and the players' threads work.
BENCHMARK(PlayersPlayAQuestToItsEnd)->Unit(benchmark::kMillisecond)->UseRealTime();

}
