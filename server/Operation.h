// What the server can be asked. An operation is a function in the table of its family:
//     SHOP_BUY_RES Buy(Player& player, SHOP_BUY_REQ const& request);
//     On<Buy>("shop/buy")
// Its first parameter tells who may ask, and what it may change:
//     Player&               a logged-in player; his records are stored when it returns, and nothing is if it throws
//     PlayerView const&     a logged-in player, who is only looked at: any number at the same time
//     SessionHolder&        who has a session, though its token may have expired
//     Game&, Game const&    anyone; the second writes nothing to the database
// The request record may be missing. A reply that derives from ChangedRecords also tells all that a Player& operation has changed.
#pragma once

#include "api/ProtocolRecords.h"
#include "platform/Json.h"
#include "server/Changes.h"
#include "server/Game.h"
#include "server/Refusal.h"

namespace server {

struct Player
{
    Game& game;
    int64_t const id;
    PlayerData& data;
};

struct PlayerView
{
    Game& game;
    int64_t const id;
    PlayerData const& data;
};

struct SessionHolder
{
    Game& game;
    Session const& session;
};

using QueryValues = std::multimap<std::string, std::string>;

/// Names that the record doesn't know are skipped, as in JSON.
void ReadValues(Type const& type, void* record, QueryValues const& values);

struct Call
{
    Game& game;
    std::optional<Session> session;  ///< of all operations that need one
    std::string requestId;           ///< the same when a request comes again
    std::string asked;               ///< who asks, where, and for what: only the same gets the same answer
    std::string json;                ///< the request record, alone or as the member "content"; empty if the request says nothing
    bool isWrapped = false;
    QueryValues values = {};         ///< the request record's members, if they stand in the address

    template <class Request>
    Request Read() const
    {
        if (!values.empty())
        {
            Request request;
            ReadValues(TypeOf<Request>, &request, values);
            return request;
        }
        if (json.empty())
            return {};
        return isWrapped ? FromJson<Content<Request>>(json).content : FromJson<Request>(json);
    }
};

/// Carry an operation out in one transaction, and only once however often the request comes.
std::string RunOnce(Call const& call, std::function<std::string()> const& operation);
std::string RunOnce(Call const& call, std::function<std::string(Player&)> const& operation);
/// Who only looks sees the numbers of this game day: the first operation of a day begins it.
std::shared_ptr<PlayerData const> Look(Call const& call);
/// New tokens are never told twice.
std::string RunUnrepeated(Call const& call, std::function<std::string()> const& operation);

/// Made by On().
struct Operation
{
    enum class Needs { Nothing, AnySession, ValidSession };

    std::string_view path;
    Needs needs;
    bool onlyLooks;            ///< and may be asked by a GET
    std::string (*run)(Call const& call);  ///< gives the reply record as JSON
};

using Operations = std::span<Operation const>;

namespace detail {

template <class Function>
struct Signature;

template <class Reply, class Who>
struct Signature<Reply (*)(Who&)>
{
    using Asker = Who;
    template <auto function>
    static Reply Run(Who& who, Call const&) { return function(who); }
};

template <class Reply, class Who, class Request>
struct Signature<Reply (*)(Who&, Request const&)>
{
    using Asker = Who;
    template <auto function>
    static Reply Run(Who& who, Call const& call) { return function(who, call.Read<Request>()); }
};

template <auto function>
std::string Run(Call const& call)
{
    using Signature = detail::Signature<decltype(function)>;
    using Asker = typename Signature::Asker;
    auto run = [&](Asker& asker) {
        auto reply = Signature::template Run<function>(asker, call);
        if constexpr (std::derived_from<decltype(reply), ChangedRecords>)
            FindChanges(*asker.game.players.Get(asker.id), asker.data, reply);
        return ToJson(reply);
    };

    if constexpr (std::is_same_v<Asker, Player>)
        return RunOnce(call, std::function<std::string(Player&)>(run));
    else if constexpr (std::is_same_v<Asker, PlayerView const>)
    {
        auto const data = Look(call);
        return run({call.game, call.session->player, *data});
    }
    else if constexpr (std::is_same_v<Asker, SessionHolder>)
        return RunUnrepeated(call, [&] {
            SessionHolder holder{call.game, *call.session};
            return run(holder);
        });
    else if constexpr (std::is_same_v<Asker, Game>)
        return RunOnce(call, [&] { return run(call.game); });
    else
        return run(call.game);
}

template <class Asker>
constexpr auto NeedsOf = std::is_same_v<std::remove_const_t<Asker>, Game> ? Operation::Needs::Nothing
                         : std::is_same_v<Asker, SessionHolder>           ? Operation::Needs::AnySession
                                                                          : Operation::Needs::ValidSession;

}

template <auto function>
constexpr Operation On(std::string_view path)
{
    using Asker = typename detail::Signature<decltype(function)>::Asker;
    return {path, detail::NeedsOf<Asker>, std::is_const_v<Asker>, &detail::Run<function>};
}

}
