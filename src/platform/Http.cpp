#include "platform/Http.h"

#include "platform/Frame.h"

#include <curl/curl.h>

#include <fstream>

namespace platform {

namespace {

/// Bytes in a second. A server that sends less for `timeOutSeconds` has gone.
constexpr long slowestSpeed = 200;

class Transfers
{
public:
    Transfers() : subscription(GetFrame().onTransfers.Subscribe([this] { Pump(); })) {}

    void Add(CURL* request);
    void Remove(CURL* request);
    bool Wait(int milliseconds);

private:
    void Pump();

    CURLM* multi = curl_multi_init();
    int running = 0;
    Subscription subscription;
};

// Never destroyed: the last transfers may end with the program itself.
Transfers& GetTransfers()
{
    static auto* transfers = new Transfers;
    return *transfers;
}

/// One request on its way. Whoever drops it ends it.
class Transfer
{
public:
    explicit Transfer(HttpRequest request);
    ~Transfer();
    Transfer(Transfer const&) = delete;

    void ReportProgress() const;
    void Finish(CURLcode code);

    Completion<HttpReply> ended;

private:
    template <class Value>
    void Set(CURLoption option, Value value) { curl_easy_setopt(handle, option, value); }
    void SetBody();
    std::filesystem::path PartFile() const { return request.file.string() + ".part"; }
    bool IsTooLong() const { return received > request.maxSize; }
    bool KeepFile();

    static size_t OnBody(char const* data, size_t, size_t size, Transfer* self);
    static size_t OnHeader(char const* data, size_t, size_t size, Transfer* self);

    HttpRequest request;
    HttpReply reply;
    uint64_t received = 0;
    std::ofstream file;
    CURL* handle = curl_easy_init();
    curl_slist* headers = nullptr;
};

Transfer::Transfer(HttpRequest wanted) : request(std::move(wanted))
{
    for (auto const& [name, value] : request.headers)
        headers = curl_slist_append(headers, value.empty() ? (name + ";").c_str() : (name + ": " + value).c_str());

    Set(CURLOPT_URL, request.url.c_str());
    Set(CURLOPT_PRIVATE, this);
    Set(CURLOPT_PROTOCOLS_STR, "http,https");
    Set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    // Headers and bodies are for that server only.
    Set(CURLOPT_FOLLOWLOCATION, long(request.method == "GET" && request.headers.empty()));
    Set(CURLOPT_MAXREDIRS, 5L);
    Set(CURLOPT_NOSIGNAL, 1L);
    Set(CURLOPT_CONNECTTIMEOUT_MS, long(request.timeOutSeconds * 1000));
    Set(CURLOPT_LOW_SPEED_LIMIT, slowestSpeed);
    Set(CURLOPT_LOW_SPEED_TIME, std::max(1L, long(request.timeOutSeconds)));
    Set(CURLOPT_HEADERFUNCTION, &OnHeader);
    Set(CURLOPT_HEADERDATA, this);
    Set(CURLOPT_WRITEFUNCTION, &OnBody);
    Set(CURLOPT_WRITEDATA, this);
    SetBody();
    Set(CURLOPT_HTTPHEADER, headers);
    if (!request.file.empty())
        file.open(PartFile(), std::ios::binary | std::ios::trunc);
    GetTransfers().Add(handle);
}

Transfer::~Transfer()
{
    GetTransfers().Remove(handle);
    curl_easy_cleanup(handle);
    curl_slist_free_all(headers);
    if (file.is_open())
    {
        file.close();
        std::error_code ignored;
        std::filesystem::remove(PartFile(), ignored);
    }
}

void Transfer::SetBody()
{
    if (request.method == "GET")
        return;
    headers = curl_slist_append(headers, "Expect:");
    Set(CURLOPT_POST, 1L);
    Set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
    Set(CURLOPT_POSTFIELDS, request.body.data());
    Set(CURLOPT_CUSTOMREQUEST, request.method.c_str());
}

size_t Transfer::OnBody(char const* data, size_t, size_t size, Transfer* self)
{
    self->received += size;
    if (self->IsTooLong())
        return 0;
    if (self->request.file.empty())
        self->reply.body.append(data, size);
    else if (!self->file.write(data, std::streamsize(size)))
        return 0;
    return size;
}

size_t Transfer::OnHeader(char const* data, size_t, size_t size, Transfer* self)
{
    std::string_view line(data, size);
    if (line.starts_with("HTTP/"))
        self->reply.headers.clear();  // an answer after a redirect

    auto colon = line.find(':');
    if (colon == line.npos)
        return size;
    std::string name(line.substr(0, colon));
    std::ranges::transform(name, name.begin(), [](char letter) { return letter >= 'A' && letter <= 'Z' ? char(letter + 32) : letter; });
    auto value = line.substr(colon + 1);
    auto first = value.find_first_not_of(" \t");
    auto last = value.find_last_not_of(" \t\r\n");
    self->reply.headers[name] = first == value.npos ? "" : std::string(value.substr(first, last - first + 1));
    return size;
}

void Transfer::ReportProgress() const
{
    curl_off_t total = 0, now = 0;
    curl_easy_getinfo(handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &total);
    curl_easy_getinfo(handle, CURLINFO_SIZE_DOWNLOAD_T, &now);
    if (request.onProgress)
        request.onProgress(total > 0 ? float(double(now) / double(total)) : 0.f);
}

bool Transfer::KeepFile()
{
    file.close();
    std::error_code error;
    if (!file.fail())
        std::filesystem::rename(PartFile(), request.file, error);
    return !file.fail() && !error;
}

void Transfer::Finish(CURLcode code)
{
    long status = 0;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
    reply.status = int(status);
    reply.isTimedOut = code == CURLE_OPERATION_TIMEDOUT;
    if (code == CURLE_WRITE_ERROR)
        reply.result = HttpResult::DataProcessingError;
    else if (code != CURLE_OK)
        reply.result = HttpResult::ConnectionError;
    else
        reply.result = status >= 400 ? HttpResult::ProtocolError : HttpResult::Success;

    if (IsTooLong())
        reply.error = fmt::format("more than {} bytes came", request.maxSize);
    else if (code != CURLE_OK)
        reply.error = curl_easy_strerror(code);
    else if (status >= 400)
        reply.error = fmt::format("HTTP/1.1 {}", status);
    else if (reply.IsSuccess() && !request.file.empty() && !KeepFile())
    {
        reply.result = HttpResult::DataProcessingError;
        reply.error = fmt::format("{} could not be written", request.file.string());
    }
    if (reply.result == HttpResult::Success && request.onProgress)
        request.onProgress(1);
    ended.Set(std::move(reply));
}

Transfer& TransferOf(CURL* request)
{
    Transfer* transfer = nullptr;
    curl_easy_getinfo(request, CURLINFO_PRIVATE, &transfer);
    return *transfer;
}

void Transfers::Add(CURL* request)
{
    curl_multi_add_handle(multi, request);
    ++running;
}

void Transfers::Remove(CURL* request)
{
    curl_multi_remove_handle(multi, request);
    --running;
}

bool Transfers::Wait(int milliseconds)
{
    if (running == 0)
        return false;
    curl_multi_poll(multi, nullptr, 0, milliseconds, nullptr);
    return true;
}

void Transfers::Pump()
{
    if (running == 0)
        return;
    int active = 0;
    curl_multi_perform(multi, &active);

    // Whoever goes on may start or drop other transfers, so each message is asked for anew.
    int left = 0;
    while (auto* message = curl_multi_info_read(multi, &left))
        if (message->msg == CURLMSG_DONE)
            TransferOf(message->easy_handle).Finish(message->data.result);
}

Task<> FollowProgress(Transfer& transfer, CancelToken token)
{
    for (;;)
    {
        transfer.ReportProgress();
        co_await NextFrame(token);
    }
}

}

Task<HttpReply> SendHttp(HttpRequest request, CancelToken token)
{
    token.ThrowIfCancelled();
    CancelSource progress;
    Transfer transfer(std::move(request));
    auto following = FollowProgress(transfer, progress.Token());
    struct Stop { CancelSource& source; ~Stop() { source.Cancel(); } } stop{progress};
    co_return co_await transfer.ended.Result(std::move(token));
}

bool WaitForTransfers(int milliseconds)
{
    return GetTransfers().Wait(milliseconds);
}

}
