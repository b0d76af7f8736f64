// HTTP requests as tasks. They run beside the frames and end between them.
#pragma once

#include "platform/Wait.h"

namespace platform {

struct HttpRequest
{
    std::string url;
    std::string method = "GET";
    std::vector<std::pair<std::string, std::string>> headers;
    std::string body;
    /// Where the answer's body goes, if not into memory. The file is there only when the request succeeded.
    std::filesystem::path file;
    uint64_t maxSize = 64 * 1024 * 1024;  ///< the answer's body may have so many bytes; one that is longer is a failure
    double timeOutSeconds = 30;  ///< with nothing, or next to nothing, from the server
    std::function<void(float)> onProgress;  ///< 0 to 1, once a frame
};

enum class HttpResult { InProgress, Success, ConnectionError, ProtocolError, DataProcessingError };

struct HttpReply
{
    HttpResult result = HttpResult::InProgress;
    int status = 0;  ///< 0 without an answer
    bool isTimedOut = false;
    std::string error;
    std::map<std::string, std::string, std::less<>> headers;  ///< names in lower case
    std::string body;

    /// An answer of 200 to 206 that came whole.
    bool IsSuccess() const { return result == HttpResult::Success && status >= 200 && status <= 206; }
};

/// Always answers, unless it is cancelled: that ends the transfer.
Task<HttpReply> SendHttp(HttpRequest request, CancelToken token = {});

/// Waits until a running transfer has news, at the longest so many milliseconds. False if none is running.
bool WaitForTransfers(int milliseconds);

}
