#include "api/LogMask.h"

namespace ziz {

namespace {

constexpr std::string_view secrets[] = {
    "password", "token", "refreshToken", "transferCode", "trnscode", "receipt", "signature", "authCode", "identityToken",
    "idToken", "accessToken", "codeVerifier", "code", "oauthToken", "oauthVerifier", "uiid", "idfa", "aaid"};

size_t EndOfText(std::string_view json, size_t at)
{
    while (at < json.size() && json[at] != '"')
        at += json[at] == '\\' ? 2 : 1;
    return std::min(at, json.size());
}

}

std::string MaskSecrets(std::string json)
{
    for (auto name : secrets)
    {
        auto member = fmt::format("\"{}\":\"", name);
        for (size_t at = json.find(member); at != json.npos; at = json.find(member, at))
        {
            at += member.size();
            json.replace(at, EndOfText(json, at) - at, "***");
        }
    }
    return json;
}

}
