// Downloads files in the order they were asked for, some at once, and again after a while if they fail.
#pragma once

#include "framework/task/TaskQueue.h"
#include "platform/Event.h"
#include "platform/Http.h"

namespace Modules::Net {

struct DownloadRequest
{
    std::string url;
    std::filesystem::path file;       ///< replaced once the new content is whole
    std::optional<uint64_t> size;     ///< what the content must have, if somebody told
    std::string hash;                 ///< its SHA-256, if somebody told
    std::function<void(float)> onProgress;
    std::function<bool(HttpReply const&)> onFailure;  ///< after each attempt that failed: false gives up
};

class FileDownLoader : public Managed
{
public:
    struct Settings
    {
        size_t maxParallel = 6;
        int retryCount = 3;
        double retryDelaySeconds = 2;
        double timeOutSeconds = 30;
    };

    explicit FileDownLoader(Settings settings) : settings(settings), queue(settings.maxParallel) {}

    /// Throws what went wrong last. Who asks for a URL that is on its way waits for that transfer.
    Task<> Download(DownloadRequest request, CancelToken token = {});

    /// Every download, running or waiting, ends as cancelled.
    void ForceCancelAll();

    /// The URL of what came whole, and the milliseconds that all attempts took.
    Event<std::string, double> onComplete;

private:
    Task<> Run(DownloadRequest request, CancelToken token);
    Task<> Transfer(DownloadRequest const& request, CancelToken token);

    Settings settings;
    TaskQueue queue;
    CancelSource cancel;
    std::map<std::string, Task<>> running;
};

}
