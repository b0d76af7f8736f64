// Signing in with an account of another service, each in its own way and all on a page that leads back into the game.
// None if the player gives up or the service refuses.
#pragma once

#include "api/LinkRecords.h"
#include "api/Result.h"
#include "platform/Task.h"

namespace ziz {

using SignedIn = std::optional<SNS_SIGN_IN>;

namespace GoogleSignIn {

Task<SignedIn> SignIn(std::string nonce);

}

namespace SignInWithApple {

Task<SignedIn> SignIn(std::string nonce);

/// That nobody can guess, of letters that a link may have.
std::string GenerateRandomString(int length);

}

namespace TwitterSignIn {

/// On the page that the game server has asked Twitter for.
Task<SignedIn> SignIn(std::string page);

/// What a link into the game says about the sign-in on this page: nobody if Twitter has refused it, none if it is about something else.
std::optional<SNS_SIGN_IN> ReadAnswer(std::string_view link, std::string_view page);

}

/// In answer to what the game server asks. Without an answer it is Fatal.
Task<Reply<SNS_SIGN_IN>> SignInAt(SnsKind service, Task<Reply<SNS_LINK_RES>> asking);

}
