// Pictures of the web as textures, one at a time.
#pragma once

#include "platform/Event.h"
#include "platform/Http.h"
#include "platform/graphics/Sprite.h"

namespace Modules::Net {

class TextureWebDownload : public Managed
{
public:
    double timeOutSeconds = 5;             ///< for the whole answer to one request
    int retryCount = 3;                    ///< requests in all, while none is answered in time
    double retryDelaySeconds = 5;

    /// Ends the one before as cancelled. None if what comes is no picture; throws if nothing comes.
    Task<std::shared_ptr<Texture>> Download(std::string url);
    /// Throws if there was something to cancel and the caller wants to hear of it.
    void Cancel(bool isTold = false);

    Event<> onError, onTimeout;            ///< the log has them if nobody listens
    Event<std::shared_ptr<Texture>> onComplete;

private:
    Task<HttpReply> Ask(std::string url, CancelToken token);
    void Fail(std::string const& url, HttpReply const& reply) const;

    Task<HttpReply> running;
    CancelSource cancel;
};

}
