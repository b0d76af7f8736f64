#include "scenes/account/SignIn.h"

#include "framework/settings/ProjectSettings.h"
#include "ui/page/WebViewWindow.h"
#include "utility/Cipher.h"
#include "utility/Text.h"

#include <curl/curl.h>

namespace ziz {

namespace {

/// None for a link that is about something else. An answer that says nobody is a refusal.
using ReadLink = std::function<SignedIn(std::string const& link)>;
using Values = std::map<std::string, std::string, std::less<>>;

std::string Unescape(std::string_view text)
{
    int size = 0;
    std::unique_ptr<char, decltype(&curl_free)> const plain(curl_easy_unescape(nullptr, text.data(), int(text.size()), &size), &curl_free);
    return {plain.get(), size_t(size)};
}

/// What stands behind the "?". None if one thing is said twice.
std::optional<Values> ReadQuery(std::string_view link)
{
    Values values;
    auto const mark = link.find('?');
    for (auto const& piece : Split(mark == link.npos ? "" : link.substr(mark + 1), "&"))
    {
        auto const parts = Split(piece, "=");
        if (parts.size() == 2 && !values.emplace(parts[0], Unescape(parts[1])).second)
            return std::nullopt;
    }
    return values;
}

std::string Take(Values const& values, std::string_view name)
{
    auto const found = values.find(name);
    return found == values.end() ? "" : found->second;
}

/// Why a service says nobody.
std::string ReasonIn(std::string_view link)
{
    auto const values = ReadQuery(link).value_or(Values());
    return values.contains("denied") ? "denied = True" : Take(values, "error");
}

Task<SignedIn> AskOnPage(std::string url, ReadLink read)
{
    std::function<bool(std::string const&)> const isAnswer = [read](auto const& link) { return read(link).has_value(); };
    auto const answer = co_await DialogManager::OpenError<WebViewWindow>(std::string("ログイン"), std::move(url), isAnswer);
    auto signedIn = answer.code == WindowResult::Ok ? read(answer.data.link) : std::nullopt;
    bool const saysWho = signedIn && (!signedIn->idToken.empty() || !signedIn->oauthVerifier.empty());
    if (signedIn && !saysWho)
        LogWarning("SignIn Error : {}", ReasonIn(answer.data.link));
    co_return saysWho ? signedIn : std::nullopt;
}

/// The service says who it is in a token that the game server asks it about. Only an answer that repeats `state` is meant.
Task<SignedIn> AskForToken(SnsKind service, std::string_view clientId, std::string_view nonce)
{
    auto const state = SignInWithApple::GenerateRandomString(32);
    auto const url = fmt::format("{}/{}?client_id={}&nonce={}&state={}", ProjectSettings::Instance().SignInUrl(), ToString(service), clientId, nonce, state);
    return AskOnPage(url, [state](std::string const& link) -> SignedIn {
        auto const values = link.starts_with("brivane1://signin?") ? ReadQuery(link) : std::nullopt;
        if (!values || Take(*values, "state") != state)
            return std::nullopt;
        return SNS_SIGN_IN{.code = Take(*values, "code"), .idToken = Take(*values, "id_token")};
    });
}

}

Task<SignedIn> GoogleSignIn::SignIn(std::string nonce)
{
    return AskForToken(SnsKind::Google, KeyInfo::Instance().Read(&KeyInfo::googleClientId), nonce);
}

Task<SignedIn> SignInWithApple::SignIn(std::string nonce)
{
    return AskForToken(SnsKind::Apple, "", nonce);
}

std::string SignInWithApple::GenerateRandomString(int length)
{
    constexpr std::string_view letters = "0123456789ABCDEFGHIJKLMNOPQRSTUVXYZabcdefghijklmnopqrstuvwxyz-._";
    static_assert(256 % letters.size() == 0, "else the first ones would come more often");
    std::string text;
    for (auto const byte : RandomBytes(size_t(std::max(length, 0))))
        text += letters[size_t(byte) % letters.size()];
    return text;
}

Task<SignedIn> TwitterSignIn::SignIn(std::string page)
{
    return AskOnPage(page, [page](std::string const& link) { return ReadAnswer(link, page); });
}

std::optional<SNS_SIGN_IN> TwitterSignIn::ReadAnswer(std::string_view link, std::string_view page)
{
    bool const isForUs = link.starts_with("brivane1://twitter/link") || link.starts_with("brivane1://twitter/auth");
    auto const values = isForUs ? ReadQuery(link) : std::nullopt;
    if (!values)
        return std::nullopt;

    auto const asked = Take(ReadQuery(page).value_or(Values()), "oauth_token");
    SNS_SIGN_IN const answer{.oauthVerifier = Take(*values, "oauth_verifier"), .oauthToken = Take(*values, "oauth_token")};
    bool const isDenied = values->contains("denied");
    if (!asked.empty() && answer.oauthToken != asked && Take(*values, "denied") != asked)
        return std::nullopt;
    bool const isWhole = !isDenied && !answer.oauthVerifier.empty() && !answer.oauthToken.empty();
    return isWhole ? answer : SNS_SIGN_IN();
}

static Task<SignedIn> Ask(SnsKind service, SNS_LINK_RES const& question)
{
    switch (service)
    {
    case SnsKind::Apple: return SignInWithApple::SignIn(question.nonce);
    case SnsKind::Google: return GoogleSignIn::SignIn(question.nonce);
    default: return TwitterSignIn::SignIn(question.url);
    }
}

Task<Reply<SNS_SIGN_IN>> SignInAt(SnsKind service, Task<Reply<SNS_LINK_RES>> asking)
{
    auto const question = co_await asking;
    if (!question)
        co_return Reply<SNS_SIGN_IN>{question.result};
    auto signedIn = co_await Ask(service, *question.content);
    if (!signedIn)
        co_return Reply<SNS_SIGN_IN>{Result::Refused(ResultCode::Fatal)};
    co_return Reply<SNS_SIGN_IN>{Result(), std::make_shared<SNS_SIGN_IN const>(std::move(*signedIn))};
}

}
