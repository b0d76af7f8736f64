// Signing in with an account of another service. On this device a stand-in signs in whoever `user` names.
#pragma once

#include "api/LinkRecords.h"
#include "platform/Enum.h"
#include "platform/Task.h"
#include "utility/Cipher.h"
#include "utility/Singleton.h"

namespace ziz {

ENUM(SnsKind, Apple, Google, Twitter)

class SignIn : public Extensions::Singleton<SignIn>
{
public:
    /// None if the player gives up. `nonce` and `url` come from the game server.
    Task<std::optional<SNS_SIGN_IN>> Ask(SnsKind service, SNS_LINK_RES question) const;

    std::string user = "player@example.com";

    /// Who it was, if the service has said so in answer to this nonce.
    static std::optional<std::string> ReadToken(std::string_view token, SnsKind service, std::string_view nonce, AesCryptoKey const& key);
};

}
