// What the server can be asked. An operation is a function in the table of its family:
//     SHOP_BUY_RES Buy(Player& player, SHOP_BUY_REQ const& request);
//     On<Buy>("shop/buy")
// Its first parameter tells who may ask: a logged-in Player, or anyone who reaches the Game. The request record may be missing.
#pragma once

#include "api/ProtocolRecords.h"
#include "platform/Json.h"
#include "server/Game.h"
#include "server/Refusal.h"

namespace server {

/// A logged-in player during one operation. What it changes in `data` is stored when it succeeds.
struct Player
{
    Game& game;
    int64_t const id;
    PlayerData& data;
};

/// Who has a session, though its token may have expired.
struct SessionHolder
{
    Game& game;
    Session const& session;
};

struct Call
{
    Game& game;
    Session const* session;  ///< null only for operations that need none
    std::string json;        ///< the request record, alone or as the member "content"; empty if the request says nothing
    bool isWrapped = false;

    template <class Request>
    Request Read() const
    {
        if (json.empty())
            return {};
        return isWrapped ? FromJson<Content<Request>>(json).content : FromJson<Request>(json);
    }
};

/// Made by On().
struct Operation
{
    enum class Needs { Nothing, AnySession, ValidSession };

    std::string_view path;
    Needs needs;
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

    if constexpr (std::is_same_v<Asker, Game>)
        return ToJson(Signature::template Run<function>(call.game, call));
    else if constexpr (std::is_same_v<Asker, SessionHolder>)
    {
        SessionHolder holder{call.game, *call.session};
        return ToJson(Signature::template Run<function>(holder, call));
    }
    else
    {
        std::string reply;
        auto const id = call.session->player;
        call.game.players.Edit(id, [&](PlayerData& data) {
            Player player{call.game, id, data};
            reply = ToJson(Signature::template Run<function>(player, call));
        });
        return reply;
    }
}

template <class Asker>
constexpr auto NeedsOf = std::is_same_v<Asker, Game>            ? Operation::Needs::Nothing
                         : std::is_same_v<Asker, SessionHolder> ? Operation::Needs::AnySession
                                                                : Operation::Needs::ValidSession;

}

template <auto function>
constexpr Operation On(std::string_view path)
{
    return {path, detail::NeedsOf<typename detail::Signature<decltype(function)>::Asker>, &detail::Run<function>};
}

}
