#include "api/ApiClient.h"

#include "api/ContentCipher.h"
#include "api/LogMask.h"
#include "api/ProtocolRecords.h"
#include "data/system/ServerClock.h"
#include "data/system/SystemModel.h"
#include "framework/application/BlockInput.h"
#include "framework/application/EngineConsole.h"
#include "framework/settings/Config.h"
#include "platform/Json.h"
#include "utility/Base64.h"
#include "utility/Cipher.h"
#include "utility/Hash.h"

namespace ziz {

namespace {

constexpr int maxEmptyAnswers = 3;
constexpr int maxRefreshes = 2;
constexpr int maxSilentTries = 5;
constexpr std::string_view wrongTime = "E0000100";

bool IsJson(HttpReply const& reply)
{
    auto type = reply.headers.find("content-type");
    return type != reply.headers.end() && type->second == "application/json";
}

bool IsEnciphered(unsigned flags) { return Config::ApiCryptContent && !(flags & (NoSession | InAddress)); }

}

std::string ShownCode(std::string_view code)
{
    return code.size() < 4 ? std::string(code) : fmt::format("{}-{}", code.substr(1, 3), code.substr(4));
}

CommonResponse CommonResponse::Success()
{
    return {.code = "I0000000", .message = "OK", .timestamp = FormatDate(DateTime::Now(), "%Y-%m-%dT%H:%M:%S+9:00")};
}

bool Session::IsExpired() const
{
    return ServerClock::NetworkDate() >= tokenExpiration;
}

void ApiClient::SetToken(std::string token, std::string refreshToken, std::string_view tokenExpiration)
{
    session = {std::move(token), std::move(refreshToken), ServerClock::Parse(tokenExpiration)};
}

void ApiClient::ResetToken()
{
    session = {};
    ++login;
}

std::string ApiClient::QueryOf(Modules::Net::UrlParams const& values)
{
    std::string query;
    for (auto const& [name, value] : values)
        query += fmt::format("{}{}={}", query.empty() ? '?' : '&', Modules::Net::EscapeData(name), Modules::Net::EscapeData(value));
    return query;
}

std::string ApiClient::ToJsonText(Type const& type, void const* request)
{
    std::string json;
    WriteJson(type, request, json);
    return json;
}

std::string ApiClient::NewRequestId() const
{
    return Sha256(fmt::format("{}-{}", accountUuid, ToHex(RandomBytes(16))));
}

HttpRequest ApiClient::BuildRequest(std::string const& path, std::string const& json, unsigned flags, std::string const& requestId) const
{
    bool const needsSession = !(flags & NoSession), isEnciphered = IsEnciphered(flags);
    HttpRequest request{.url = SystemModel::Instance().ApiUrl() + path};
    request.headers = {{"x-request-id", requestId}};
    if (needsSession && session.IsLogined())
        request.headers.emplace_back("x-token", session.token);
    if (Config::ApiBasicAuth)
        request.headers.emplace_back("AUTHORIZATION", "Basic " + Base64::Encode(Config::ApiBasicAuth_name + ":" + Config::ApiBasicAuth_passwd));

    if (flags & InAddress)
    {
        Log("GET: {}", request.url);
        return request;
    }
    request.method = "POST";
    request.headers.emplace_back("Content-Type", "application/json");
    if (json.empty())
        request.body = NoContentBody;
    else if (isEnciphered)
        request.body = ToJson(Content<std::string>{ContentCipher::Encrypt(json, session.refreshToken)});
    else
        request.body = fmt::format("{{\"content\":{}}}", json);
    if (isEnciphered)
        request.headers.emplace_back("x-debug-crypt", "1");
    Log("POST: {}\n{}", request.url, MaskSecrets(json));
    return request;
}

Task<Result> ApiClient::Exchange(std::string path, std::string json, unsigned flags, Target target)
{
    auto const requestId = NewRequestId();
    auto const startedIn = login;
    int emptyAnswers = 0, refreshes = 0, silentTries = 0;
    for (;;)
    {
        std::optional<Modules::BlockInput> block;
        if (!(flags & (FreeInput | InBackground)))
            block.emplace();

        Result result;
        auto next = Next::Reconnect;
        auto sentWith = session;
        try
        {
            auto reply = co_await SendHttp(BuildRequest(path, json, flags, requestId));
            if (login != startedIn)
                throw Cancelled();  // the player has logged out meanwhile
            if (!reply.IsSuccess())  // half an answer may hold a whole token
                LogWarning("{}: {}\n{}", path, reply.error, reply.status >= 400 ? reply.body : "");
            if (reply.IsSuccess() && reply.body.empty())
            {
                LogWarning("The answer to {} is empty ({})", path, ++emptyAnswers);
                if (emptyAnswers < maxEmptyAnswers)
                    continue;
            }
            block.reset();
            next = co_await Judge(std::move(reply), flags, sentWith, target, result);
        }
        catch (Cancelled const&)
        {
            throw;
        }
        catch (...)
        {
            LogException(std::current_exception(), path);
        }
        block.reset();

        if (next == Next::Answer)
        {
            if (result && Modules::EngineConsole::tellsRoutine)
                Log("{}:\n{}", path, MaskSecrets(ToJsonText(*result.contentType, result.content.get())));
            if (result)
                onFulfilled.Send(path);
            co_return result;
        }
        if (next == Next::Again && ++refreshes > maxRefreshes)
            next = Next::Reconnect;
        if (next == Next::Reconnect && (flags & NoError) && ++silentTries < maxSilentTries)
        {
            LogWarning("retry:{}", maxSilentTries - silentTries);
            continue;
        }
        if (next == Next::Reconnect && (flags & (InBackground | NoError)))
            co_return Result::Refused(ResultCode::Cancel, "nobody waits for it");
        bool const goesOn = next != Next::Reconnect || co_await windows->AskReconnect();
        if (!goesOn)
            throw Cancelled();
        if (next == Next::Reconnect)
            flags &= ~FreeInput;  // the player waits for it now
        emptyAnswers = 0;
    }
}

/// Tells whether the result is complete, or what to do for a better one. Who gives up has been told why.
Task<ApiClient::Next> ApiClient::Judge(HttpReply reply, unsigned flags, Session sentWith, Target target, Result& result)
{
    if (reply.result == HttpResult::ProtocolError)
        co_return co_await JudgeRefusal(std::move(reply), flags, std::move(target), result);
    if (!reply.IsSuccess() || !Read(reply.body, IsEnciphered(flags), sentWith, target))
        co_return Next::Reconnect;

    auto const& head = *target.envelope;
    bool const isInTime = ServerClock::Set(head.timestamp);
    SystemModel::Instance().isShopMaintenance = head.isShopMaintenance;
    SystemModel::Instance().isVuverorMaintenance = head.isVuverorMaintenance;
    if ((flags & InAddress) && !isInTime)
    {
        co_await windows->ShowErrorCode(ShownCode(wrongTime));
        throw Cancelled();
    }
    if (head.IsMaintenance() && !(flags & NoError))
    {
        co_await windows->ShowMaintenance(FromJson<Content<MAINTENANCE>>(reply.body).content.message);
        throw Cancelled();
    }
    if (head.IsTokenExpired() && !(flags & (InAddress | NoError)))
    {
        bool const isRefreshed = !(flags & IsRefresh) && co_await Refresh(std::move(sentWith));
        if (!isRefreshed)
            throw Cancelled();
        co_return Next::Again;
    }
    if (!(flags & NoError) && !windows->CheckContentsUpdate(head))
        throw Cancelled();

    auto const text = std::make_shared<std::string const>(std::move(reply.body));
    if (!head.IsSuccess())
    {
        result = {.code = ResultCode::Fatal, .error = head.message, .text = text, .response = target.envelope};
        co_return Next::Answer;
    }
    result = {.code = ResultCode::Success, .error = {}, .text = text, .response = target.envelope,
              .content = target.content, .contentType = target.contentType};
    co_return Next::Answer;
}

Task<ApiClient::Next> ApiClient::JudgeRefusal(HttpReply reply, unsigned flags, Target target, Result& result)
{
    bool isRefusal = IsJson(reply) && (reply.status == 400 || reply.status == 401 || (flags & NoError));
    if (isRefusal)
        ReadJson(TypeOf<CommonResponse>, target.envelope.get(), reply.body);
    if (isRefusal && (flags & (TakesRefusals | InBackground | NoError)))
    {
        result = {.code = ResultCode::Fatal, .error = reply.error, .text = std::make_shared<std::string const>(std::move(reply.body)),
                  .response = target.envelope};
        co_return Next::Answer;
    }
    if (flags & InBackground)
        co_return Next::Reconnect;
    LogError("HttpError: {}", reply.error);
    auto shownCode = isRefusal ? ShownCode(target.envelope->code) : std::to_string(reply.status) + (flags & NoError ? "" : "-0000");
    co_await windows->ShowErrorCode(std::move(shownCode));
    throw Cancelled();
}

/// False for a body that is no reply.
bool ApiClient::Read(std::string const& body, bool isEnciphered, Session const& sentWith, Target const& target) const
{
    try
    {
        ReadJson(TypeOf<CommonResponse>, target.envelope.get(), body);
        if (!target.envelope->IsSuccess())
            return !target.envelope->code.empty();
        if (!isEnciphered)
        {
            ReadJson(*target.envelopeType, target.envelope.get(), body);
            return true;
        }
        auto content = FromJson<Content<std::string>>(body).content;
        auto json = content.empty() ? content : ContentCipher::Decrypt(content, sentWith.refreshToken);
        if (!json.empty() && json != "[]")
            ReadJson(*target.contentType, target.content.get(), json);
        return true;
    }
    catch (std::exception const& error)
    {
        LogError("The server's reply can't be read: {}", error.what());
        return false;
    }
}

/// All requests that an expired token stopped wait for one refresh.
Task<bool> ApiClient::Refresh(Session expired)
{
    if (session.token != expired.token)
        co_return session.IsLogined();  // it was refreshed while this request was on its way
    if (refreshing.IsDone())
        refreshing = RunRefresh();
    auto running = refreshing;
    co_return co_await running;
}

Task<bool> ApiClient::RunRefresh()
{
    USER_REFRESH_TOKEN_REQ request{session.refreshToken};
    auto reply = co_await Post<USER_REFRESH_TOKEN_RES>("user/token/refresh", request, IsRefresh);
    if (reply)
    {
        SetToken(reply->token, reply->refreshToken, reply->tokenExpiration);
        co_return true;
    }
    if (reply.result.response)
        co_await windows->ShowErrorCode(ShownCode(reply.result.response->code));
    co_return false;
}

}
