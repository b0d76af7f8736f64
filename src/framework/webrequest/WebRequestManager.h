// Requests to one server: one at a time, and again after a while if they fail.
#pragma once

#include "framework/task/TaskQueue.h"
#include "framework/webrequest/ApiTracker.h"
#include "framework/webrequest/WebRequestFormat.h"

namespace Modules::Net {

/// What comes after a failed attempt: `None` is a new one that doesn't count.
enum class RequestErrorHandle { None, Retry, Cancel };

class WebRequestManager : public Managed
{
public:
    struct Settings
    {
        std::string hostUrl;
        WebRequestFormat format;
        int retryCount = 3;
        double retryDelaySeconds = 2;
        double timeOutSeconds = 3;
    };

    using Progress = std::function<void(float)>;

    explicit WebRequestManager(Settings settings) : settings(std::move(settings)) {}

    /// None if the server gave no usable answer, however often it was asked.
    template <class Result>
    Task<std::optional<Result>> Get(std::string path, UrlParams params = {}, Progress onProgress = {})
    {
        return Request<Result>("GET", path, params, {}, std::move(onProgress));
    }
    template <class Result>
    Task<std::optional<Result>> Delete(std::string path, UrlParams params = {}, Progress onProgress = {})
    {
        return Request<Result>("DELETE", path, params, {}, std::move(onProgress));
    }

    /// `method` is "POST", "PUT" or "PATCH".
    template <class Result, class Content>
    Task<std::optional<Result>> Send(std::string method, std::string path, Content const& content, UrlParams params = {}, Progress onProgress = {})
    {
        return Request<Result>(method, path, params, settings.format.EncodeBody(TypeOf<Content>, &content), std::move(onProgress));
    }

    /// Every request, running or waiting, ends as cancelled.
    void ForceCancelAll();

    /// For all requests from now on. Enciphered with the key of the format, if it has one.
    void SetHeader(std::string name, std::string_view value, bool encrypt = false);

    std::vector<std::pair<std::string, std::string>> headers;
    UrlParams urlParams;  ///< come before those of each request
    ApiTracker tracker;
    bool logEnable = false;  ///< each answer goes to the log, for developers

protected:
    /// Asked after each failed attempt but the last.
    virtual Task<RequestErrorHandle> WaitErrorHandling(HttpReply) { co_return RequestErrorHandle::Retry; }

    // What happens to a request, in this order. The last one is about all of them.
    virtual void OnStart(HttpRequest const&) {}
    /// The answer can't be read.
    virtual void OnError(HttpRequest const&, std::string_view /*error*/) {}
    virtual void OnRetry(HttpRequest const&) {}
    virtual void OnRetryLimit(HttpRequest const&) {}
    virtual void OnComplete(HttpRequest const& request, Type const& type, void const* result, double milliseconds);
    virtual void OnCancel() {}

private:
    template <class Result>
    Task<std::optional<Result>> Request(std::string method, std::string path, UrlParams params, std::string body, Progress onProgress)
    {
        Result result{};
        bool received = false;
        auto request = Prepare(std::move(method), path, params, std::move(body));
        request.onProgress = std::move(onProgress);
        auto run = [&] { return Run(request, TypeOf<Result>, &result, received); };
        co_await queue.Add(run, cancel.Token());
        co_return received ? std::optional(std::move(result)) : std::nullopt;
    }

    HttpRequest Prepare(std::string method, std::string_view path, UrlParams params, std::string body) const;
    /// What is wrong with the answer; empty if nothing is.
    std::string Decode(HttpReply const& reply, Type const& type, void* result) const;
    Task<> Run(HttpRequest const& request, Type const& type, void* result, bool& received);

    Settings settings;
    TaskQueue queue{1};
    CancelSource cancel;
};

}
