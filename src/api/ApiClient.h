// Sends requests to the game server. Each is answered once, or given up by the player: then whoever waits for it ends.
#pragma once

#include "api/ApiWindows.h"
#include "api/Session.h"
#include "framework/webrequest/WebRequestFormat.h"
#include "platform/Http.h"

namespace ziz {

/// What is unusual about a request. The usual one belongs to a logged-in player and blocks input.
enum PostFlags : unsigned
{
    Usual = 0,
    NoSession = 1,      ///< goes without token, and its content is plain
    TakesRefusals = 2,  ///< the operation wants to see a refusal (status 400 or 401) itself
    FreeInput = 4,
    IsRefresh = 8,
    BringsChanges = 16,  ///< for RecordsApi::Send
    InBackground = 32,   ///< leaves input free and is given up without a connection; what it brings is dropped if it is out of date by then
    InAddress = 64,      ///< for Get: what is asked stands in the address, readable for all
    NoError = 128,       ///< is sent five times before it is given up, and hears itself of maintenance and whatever else the server says
};

class ApiClient : public Managed
{
public:
    explicit ApiClient(std::unique_ptr<ApiWindows> windows) : windows(std::move(windows)) {}

    /// The program's one client with all its operations.
    static inline Ref<ApiClient> current;

    /// The path of each request that the server has fulfilled, before its answer is in its place.
    Event<std::string const&> onFulfilled;

    Session const& GetSession() const { return session; }
    void SetToken(std::string token, std::string refreshToken, std::string_view tokenExpiration);
    void ResetToken();

    /// Asks `path` with a request record. Failures are in the reply.
    template <class Response, HasFields Request>
    Task<Reply<Response>> Post(std::string path, Request request, unsigned flags = Usual)
    {
        return PostJson<Response>(std::move(path), ToJsonText(TypeOf<Request>, &request), flags);
    }

    template <class Response>
    Task<Reply<Response>> Post(std::string path, unsigned flags = Usual) { return PostJson<Response>(std::move(path), {}, flags); }

    /// Asks an operation that only looks. An answer whose time is more than ten minutes off this device's is none, and an expired token is a
    /// refusal like any other.
    template <class Response>
    Task<Reply<Response>> Get(std::string path, Modules::Net::UrlParams const& values = {}, unsigned flags = Usual)
    {
        return PostJson<Response>(path + QueryOf(values), {}, flags | InAddress);
    }

protected:
    /// For families of operations, which derive virtually: the class that joins them names the windows.
    ApiClient() = default;

    ApiWindows& Windows() const { return *windows; }

    /// The device's account, which request ids are made from.
    std::string accountUuid;

private:
    template <class T>
    struct Envelope : CommonResponse
    {
        T content;
        FIELDS_AFTER(CommonResponse, Envelope, content)
    };

    /// A reply record to fill, and how to read it with or without its head.
    struct Target
    {
        std::shared_ptr<CommonResponse> envelope;
        Type const* envelopeType;
        std::shared_ptr<void> content;
        Type const* contentType;
    };

    template <class Response>
    Task<Reply<Response>> PostJson(std::string path, std::string json, unsigned flags)
    {
        auto envelope = std::make_shared<Envelope<Response>>();
        std::shared_ptr<Response> content(envelope, &envelope->content);
        Target target{envelope, &TypeOf<Envelope<Response>>, content, &TypeOf<Response>};
        auto result = co_await Exchange(std::move(path), std::move(json), flags, std::move(target));
        co_return Reply<Response>{std::move(result), std::move(content)};
    }

    enum class Next { Answer, Again, Reconnect };

    /// "?id=5&name=abc"
    static std::string QueryOf(Modules::Net::UrlParams const& values);
    static std::string ToJsonText(Type const& type, void const* request);
    Task<Result> Exchange(std::string path, std::string json, unsigned flags, Target target);
    HttpRequest BuildRequest(std::string const& path, std::string const& json, unsigned flags, std::string const& requestId) const;
    Task<Next> Judge(HttpReply reply, unsigned flags, Session sentWith, Target target, Result& result);
    Task<Next> JudgeRefusal(HttpReply reply, unsigned flags, Target target, Result& result);
    bool Read(std::string const& body, bool isEnciphered, Session const& sentWith, Target const& target) const;
    Task<bool> Refresh(Session expired);
    Task<bool> RunRefresh();
    std::string NewRequestId() const;

    std::unique_ptr<ApiWindows> windows;
    Session session;
    int login = 0;  ///< counts sessions: a late reply of an earlier one is dropped
    Task<bool> refreshing;
};

}
