#include "server/Protocol.h"

#include "api/ContentCipher.h"
#include "api/Result.h"
#include "data/system/ServerClock.h"
#include "platform/Log.h"
#include "server/operations/Families.h"
#include "utility/Numbers.h"
#include "utility/Utf8Check.h"

namespace server {

namespace {

constexpr size_t maxJsonSize = 1024 * 1024;

Call ReadCall(Game& game, Request const& request, std::optional<Session> session)
{
    Call call{game, std::move(session), request.id};
    if (request.isEnciphered && !call.session)
        throw Refusal(Code::Malformed, "only what a logged-in player sends can be enciphered");
    if (!request.body.empty() && request.body != NoContentBody)
    {
        call.isWrapped = !request.isEnciphered;
        call.json = call.isWrapped ? request.body
                                   : ContentCipher::Decrypt(FromJson<Content<std::string>>(request.body).content, call.session->refreshToken, maxJsonSize);
    }
    if (request.values)
        call.values = *request.values;
    if (!IsUtf8(call.json) || !std::ranges::all_of(call.values, [](auto const& each) { return IsUtf8(each.second); }))
        throw Refusal(Code::WrongText, "texts are UTF-8");
    call.asked = fmt::format("{} {} {}", call.session ? call.session->player : 0, request.path, call.json);
    return call;
}

int StatusOf(std::string_view code)
{
    return code.starts_with('E') ? ParseNumber<int>(code.substr(1, 3)).value() : 200;
}

}

Protocol::Protocol(Game& game) : game(game)
{
    for (auto family : families)
        for (auto const& operation : family())
            operations.emplace(operation.path, operation);
}

Reply Protocol::Tell(std::string_view code, std::string_view message, std::string_view content) const
{
    CommonResponse head{.code = std::string(code), .message = std::string(message), .timestamp = ServerClock::ToText(ServerClock::NetworkDate()),
                        .masterHash = game.masterFiles.Version(), .assetHash = game.assetFiles.Version(),
                        .isShopMaintenance = game.demands.isShopClosed, .isVuverorMaintenance = game.demands.areStoriesClosed};
    auto json = ToJson(head);
    json.pop_back();
    return {StatusOf(code), fmt::format("{},\"content\":{}}}", json, content)};
}

Reply Protocol::Answer(Request const& request)
try
{
    return CarryOut(request);
}
catch (Refusal const& refusal)
{
    return Tell(refusal.code, refusal.what());
}
catch (JsonError const& error)
{
    return Tell(Code::Malformed, error.what());
}
catch (CipherError const& error)
{
    return Tell(Code::Malformed, error.what());
}
catch (std::exception const& error)
{
    LogError("{}: {}", request.path, error.what());
    return Tell(Code::ServerFailed, "the server failed");
}
catch (...)
{
    LogException(std::current_exception(), request.path);
    return Tell(Code::ServerFailed, "the server failed");
}

void Protocol::ExpireTokens()
{
    game.sessions.ExpireAll();
}

Reply Protocol::CarryOut(Request const& request)
{
    auto found = operations.find(request.path);
    if (found == operations.end())
        throw Refusal(Code::UnknownPath, "there is no such operation");
    auto const& operation = found->second;
    if (request.values && !operation.onlyLooks)
        throw Refusal(Code::UnknownPath, "what changes something is asked by a POST");

    auto session = FindSession(request, operation);
    if (operation.needs == Operation::Needs::ValidSession && session->IsExpired())
        return Tell(Code::TokenExpired, "the token has expired");

    auto const call = ReadCall(game, request, std::move(session));
    auto reply = operation.run(call);
    if (request.isEnciphered)
        reply = ToJson(ContentCipher::Encrypt(reply, call.session->refreshToken));
    return Tell(Code::Success, "OK", reply);
}

std::optional<Session> Protocol::FindSession(Request const& request, Operation const& operation) const
{
    if (operation.needs == Operation::Needs::Nothing)
        return std::nullopt;
    auto session = game.sessions.Find(request.token);
    if (!session)
        throw Refusal(Code::NotLoggedIn, "the player must log in");
    if (!session->replaces.empty())
        game.sessions.Confirm(*session);
    return session;
}

}
