// The background repeat: the server plays a quest again as often as the player can pay for, each time as long as he took.
#include "api/QuestRecords.h"
#include "api/SyncRecords.h"
#include "data/quest/SquadRules.h"
#include "master/event/Event.h"
#include "master/quest/QuestStage.h"
#include "server/QuestCourse.h"
#include "server/QuestSquads.h"
#include "server/Wallet.h"
#include "server/Winnings.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"

namespace server {

namespace {

enum State { None, Running, Ended, BrokenOff };

/// In Unix seconds. An event's quest can be played for as long as the event runs, any other without end.
int64_t LastSecond(UserBackgroundRepeat const& repeat)
{
    if (repeat.questKind != int(QuestKind::Event))
        return std::numeric_limits<int64_t>::max();
    auto const& stage = Master::OrDefault(Master::EventQuestStageMaster::GetById(repeat.questStageId));
    auto const end = Master::OrDefault(Master::EventMaster::GetById(stage.eventId)).EndDate();
    return std::chrono::floor<std::chrono::seconds>(end.ToUnix()).count();
}

/// How often the quest has been played by now. New content may take it away: then it counts as never played.
UserBackgroundRepeat Progress(PlayerData const& player)
{
    auto repeat = player.backgroundRepeat;
    if (repeat.battleState != Running)
        return repeat;
    if (!data::rt::Exists(player.repeatedPlay.type, player.repeatedPlay.stageId))
    {
        repeat.battleState = BrokenOff;
        return repeat;
    }
    auto const now = ServerClock::NetworkTime(), last = std::min(now, LastSecond(repeat));
    repeat.playCount = int(std::clamp<int64_t>((last - repeat.startDate.UnixTime()) / std::max(repeat.questClearTime, 1), 0, repeat.maxPlayCount));
    if (repeat.playCount == repeat.maxPlayCount)
        repeat.battleState = Ended;
    else if (last < now)
        repeat.battleState = BrokenOff;
    return repeat;
}

QUEST_BGINFO_RES Info(PlayerView const& player)
{
    return Progress(player.data);
}

int StaminaOfOne(Player& player, QuestPlay const& play)
{
    auto const stage = FindStage(play.type, play.stageId);
    int stamina = FuelOn(player.data, stage, stage.stamina);
    for (auto const& battle : play.battles)
        stamina += FuelOn(player.data, stage, data::rt::FuelOf(SquadOf(player.data, battle.squad), false));
    return std::max(stamina, 1);
}

/// The quest that he has just won, as the server saw it. Whoever asks for another, or for shorter plays, is not believed.
QUEST_BGBEGIN_RES Begin(Player& player, QUEST_BGBEGIN_REQ const& request)
{
    auto& repeat = player.data.backgroundRepeat;
    auto const& play = player.data.runningQuest.lastPlay;
    bool const isRepeatable = play.type == QuestType::Main || play.type == QuestType::Event;
    if (repeat.battleState != None || !isRepeatable || play.stageId != request.questStageId)
        throw Refusal(Code::Malformed, "this quest can't be repeated");
    auto const stage = FindStage(play.type, play.stageId);
    if (!ProgressOf(player.data, stage).HasAllStars())
        throw Refusal(Code::Malformed, "only a quest with all stars can be repeated");
    auto const canFight = [&](FoughtBattle const& battle) {
        auto const squad = SquadOf(player.data, battle.squad);
        return MayGo(player.data, stage, {&squad, 1});
    };
    if (play.wasHelped || !std::ranges::all_of(play.battles, canFight))
        throw Refusal(Code::Malformed, "these squads can't repeat it by themselves");

    int const stamina = StaminaOfOne(player, play);
    int const tries = TriesLeft(player, stage).value_or(player.game.constants.repeatMax);
    int const plays = std::min({player.game.constants.repeatMax, tries, StatusOf(player.data).Stamina() / stamina});  // 0: it is over at once
    PayStamina(player.data, plays * stamina);
    UseTries(player, stage, plays);

    auto const now = ServerClock::NetworkDate();
    int const seconds = std::max({play.seconds, request.questClearTime, 1});
    repeat = {.questStageId = play.stageId, .questKind = int(play.type == QuestType::Event ? QuestKind::Event : QuestKind::Main),
              .battleState = Running, .maxPlayCount = plays, .questClearTime = seconds, .startDate = ServerDate(now),
              .endDate = ServerDate(now + std::chrono::seconds(int64_t(seconds) * plays))};
    player.data.repeatedPlay = play;
    player.data.repeatedPlay.stamina = stamina;

    QUEST_BGBEGIN_RES reply;
    reply.questStageId = repeat.questStageId;
    reply.questKind = repeat.questKind;
    reply.battleState = repeat.battleState;
    reply.maxPlayCount = repeat.maxPlayCount;
    reply.questClearTime = repeat.questClearTime;
    reply.startDate = repeat.startDate;
    reply.endDate = repeat.endDate;
    return reply;
}

/// What was not played is given back.
QUEST_BGFINISH_RES Finish(Player& player)
{
    auto const repeat = Progress(player.data);
    if (repeat.battleState == None)
        throw Refusal(Code::Malformed, "no quest is being repeated");
    auto const play = std::exchange(player.data.repeatedPlay, {});
    player.data.backgroundRepeat = {};
    int const left = repeat.maxPlayCount - repeat.playCount;
    GiveStamina(player.data, left * play.stamina);
    UseTries(player, Remember(play), -left);
    if (repeat.playCount == 0)
        return {};

    auto const stage = FindStage(play.type, play.stageId);
    std::map<int, Winnings> squads;
    for (int time = 0; time < repeat.playCount; ++time)
        for (auto const& battle : play.battles)
        {
            auto& winnings = squads[battle.squad];
            auto const units = UnitsOfSquad(player.data, battle.squad);
            auto const pilots = PilotsOf(units), supporters = SupportersOf(units);
            WinBattle(player.data, stage, battle.stageId, DrawDrops(battle.stageId, CampaignsOn(player.data, stage)), {pilots, supporters}, winnings);
            if (battle.isFinal)
                WinStage(player.data, stage, {}, pilots, winnings);
        }

    QUEST_BGFINISH_RES reply;
    for (auto& [squad, winnings] : squads)
    {
        auto& result = reply.organizeResult.emplace_back();
        winnings.MoveTo(result);
        for (int64_t pilot : PilotsOf(UnitsOfSquad(player.data, squad)))
            result.userCharacterData.push_back(player.data.userCharacterData.getById(pilot));
    }
    return reply;
}

}

Operations RepeatOperations()
{
    static constexpr Operation operations[] = {
        On<Begin>("quest/bgBegin"),
        On<Finish>("quest/bgFinish"),
        On<Info>("quest/bgInfo"),
    };
    return operations;
}

}
