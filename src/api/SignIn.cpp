#include "api/SignIn.h"

#include "framework/KeyFileManager.h"
#include "platform/Json.h"

namespace ziz {

namespace {

struct SignedIn
{
    std::string service, user, nonce;
    FIELDS(SignedIn, service, user, nonce)
};

}

Task<std::optional<SNS_SIGN_IN>> SignIn::Ask(SnsKind service, SNS_LINK_RES question) const
{
    if (user.empty())
        co_return std::nullopt;
    SignedIn const token{std::string(ToString(service)), user, question.nonce};
    auto const text = AESExtension::EncryptText(ToJson(token), KeyFileManager::Get(KeyType::Api).value());
    if (service == SnsKind::Twitter)
        co_return SNS_SIGN_IN{.oauthVerifier = text, .oauthToken = question.nonce};
    co_return SNS_SIGN_IN{.code = question.nonce, .idToken = text};
}

std::optional<std::string> SignIn::ReadToken(std::string_view text, SnsKind service, std::string_view nonce, AesCryptoKey const& key)
try
{
    auto const token = FromJson<SignedIn>(AESExtension::DecryptText(text, key));
    bool const isAnswer = token.service == ToString(service) && !nonce.empty() && token.nonce == nonce && !token.user.empty();
    return isAnswer ? std::optional(token.user) : std::nullopt;
}
catch (std::exception const&)
{
    return std::nullopt;
}

}
