#include "server/SignInService.h"

#include "utility/Cipher.h"
#include "utility/Hash.h"

namespace server {

namespace {

using httplib::Params;

constexpr int64_t tokenLasts = 15 * 60;
constexpr std::string_view users[] = {"kei@example.com", "aki@example.com", "ren@example.com"};

std::string Find(Params const& params, std::string const& name)
{
    auto const found = params.find(name);
    return found == params.end() ? "" : found->second;
}

Params Denial(SnsKind service, Params const& asked)
{
    if (service == SnsKind::Twitter)
        return {{"denied", Find(asked, "oauth_token")}};
    return {{"state", Find(asked, "state")}, {"error", "access_denied"}};
}

}

void SignInService::Answer(SnsKind service, Params const& asked, httplib::Response& response, bool isRefused)
{
    bool const isDenied = isRefused || asked.contains("denied");
    if (!isDenied && !asked.contains("user"))
        return response.set_content(Page(service, asked), "text/html; charset=utf-8");
    auto const wayBack = service == SnsKind::Twitter ? "brivane1://twitter/auth" : "brivane1://signin";
    response.set_redirect(httplib::append_query_params(wayBack, isDenied ? Denial(service, asked) : SignIn(service, asked)));
}

std::string SignInService::Page(SnsKind service, Params const& asked) const
{
    auto const name = ToString(service);
    auto const choice = [&](std::string_view label, std::string const& member, std::string_view value) {
        auto chosen = asked;
        chosen.emplace(member, value);
        auto const link = httplib::append_query_params(fmt::format("{}/{}", url, name), chosen);
        return fmt::format("<p class=\"choice\"><a href=\"{}\">{}</a></p>\n", link, label);
    };
    auto html = fmt::format("<!doctype html>\n<meta charset=\"utf-8\">\n<h1>{}アカウントでログイン</h1>\n<p>使うアカウントを選んでください。</p>\n", name);
    for (auto user : users)
        html += choice(user, "user", user);
    return html + choice("ログインしない", "denied", "1");
}

Params SignInService::SignIn(SnsKind service, Params const& asked)
{
    SignedIn signedIn{.service = service, .user = Find(asked, "user"), .clientId = Find(asked, "client_id")};
    if (service == SnsKind::Twitter)
    {
        signedIn.nonce = Find(asked, "oauth_token");
        return {{"oauth_token", signedIn.nonce}, {"oauth_verifier", Issue(signedIn)}};
    }
    signedIn.nonce = Find(asked, "nonce");
    signedIn.code = ToHex(RandomBytes(16));
    return {{"state", Find(asked, "state")}, {"code", signedIn.code}, {"id_token", Issue(signedIn)}};
}

std::string SignInService::Issue(SignedIn signedIn)
{
    auto const now = std::time(nullptr);
    signedIn.expires = now + tokenLasts;
    auto token = ToHex(RandomBytes(16));
    std::lock_guard lock(mutex);
    std::erase_if(issued, [&](auto const& one) { return one.second.expires < now; });
    issued.emplace(token, std::move(signedIn));
    return token;
}

std::optional<SignInService::SignedIn> SignInService::Read(std::string const& token) const
{
    std::lock_guard lock(mutex);
    auto const found = issued.find(token);
    if (found == issued.end() || found->second.expires < std::time(nullptr))
        return std::nullopt;
    return found->second;
}

}
