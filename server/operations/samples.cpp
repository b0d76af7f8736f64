// Makes players for looking and testing, if the server was started for that.
#include "api/AccountRecords.h"
#include "server/SamplePlayers.h"
#include "server/operations/Families.h"

namespace server {

namespace {

/// The name tells which sample.
USER_ADD_RES Add(Game& game, USER_ADD_REQ const& request)
{
    constexpr auto samples = NamesOf(Sample());
    auto const sample = std::ranges::find(samples, request.playerName, &EnumName<Sample>::name);
    if (!game.mayMisbehave || sample == samples.end())
        throw Refusal(Code::UnknownPath, "there is no such sample");

    auto id = game.players.NewId();
    auto data = SamplePlayer(sample->value, id);
    data.tutorialStep = request.tutorialStep;
    data.termsOfServiceVersion = game.termsOfServiceVersion;
    game.players.Add(id, request.password, data);
    return {.playerId = std::to_string(id)};
}

}

Operations SampleOperations()
{
    static constexpr Operation operations[] = {
        On<Add>("sample/add"),
    };
    return operations;
}

}
