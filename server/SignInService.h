// Stands in for the services by whose accounts players sign in: a page to choose an account on, and tokens that say who it was.
#pragma once

#include "api/LinkRecords.h"

#include <httplib.h>
#include <mutex>

namespace server {

using namespace ziz;

/// May be used from any thread.
class SignInService
{
public:
    /// Who has signed in where, for which program, and in answer to what.
    struct SignedIn
    {
        SnsKind service{};
        std::string user, clientId, nonce;
        std::string code;
        int64_t expires = 0;
    };

    std::string url;  ///< of its pages: "…/Google?client_id=…&nonce=…&state=…" and "…/Twitter?oauth_token=…"

    /// The page, or the way back into the game for who has chosen an account there. `isRefused`: no account will do.
    void Answer(SnsKind service, httplib::Params const& asked, httplib::Response& response, bool isRefused);

    /// What a token says that was given out lately.
    std::optional<SignedIn> Read(std::string const& token) const;

private:
    std::string Page(SnsKind service, httplib::Params const& asked) const;
    httplib::Params SignIn(SnsKind service, httplib::Params const& asked);
    std::string Issue(SignedIn signedIn);

    mutable std::mutex mutex;
    std::map<std::string, SignedIn> issued;
};

}
