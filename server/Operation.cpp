#include "server/Operation.h"

#include "data/GameDay.h"
#include "server/GameDays.h"

namespace server {

void ReadValues(Type const& type, void* record, QueryValues const& values)
{
    for (auto const& [name, value] : values)
        if (auto const* field = FindField(type.fields(), name))
        {
            bool const isQuoted = field->type->kind == Kind::Text || field->type->kind == Kind::DateTime;
            ReadJson(*field->type, static_cast<char*>(record) + field->offset, isQuoted ? ToJson(value) : value);
        }
}

std::string RunOnce(Call const& call, std::function<std::string()> const& operation)
{
    auto& game = call.game;
    Transaction transaction(game.database);
    transaction.Begin();  // who sends the same twice at once waits here
    if (auto earlier = game.replies.Find(call.requestId, call.asked))
        return std::move(*earlier);

    auto reply = operation();
    if (transaction.HasWritten())
        game.replies.Add(call.requestId, call.asked, reply);
    transaction.Commit();
    return reply;
}

std::string RunUnrepeated(Call const& call, std::function<std::string()> const& operation)
{
    Transaction transaction(call.game.database);
    auto reply = operation();
    transaction.Commit();
    return reply;
}

std::shared_ptr<PlayerData const> Look(Call const& call)
{
    auto& players = call.game.players;
    auto const id = call.session->player;
    auto seen = players.Get(id);
    auto const now = ServerClock::NetworkDate();
    bool const wasAhead = now < seen->lastSeen;
    if (!wasAhead && !IsNewGameDay(seen->lastSeen, now))
        return seen;

    PlayerEdit edit(players, id);
    Transaction transaction(call.game.database);
    BeginDays(edit.Data());
    edit.Store();
    transaction.Commit();
    edit.Show();
    return players.Get(id);
}

std::string RunOnce(Call const& call, std::function<std::string(Player&)> const& operation)
{
    auto& game = call.game;
    PlayerEdit edit(game.players, call.session->player);
    if (auto earlier = game.replies.Find(call.requestId, call.asked))
        return std::move(*earlier);

    Transaction transaction(game.database);
    Player player{game, call.session->player, edit.Data()};
    BeginDays(player.data);
    game.follows.Count(player.id, player.data.userStatusData);  // others follow him meanwhile
    auto reply = operation(player);
    edit.Store();
    game.replies.Add(call.requestId, call.asked, reply);
    transaction.Commit();
    edit.Show();
    return reply;
}

}
