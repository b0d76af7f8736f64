#include "framework/settings/ProjectSettings.h"

#include "framework/KeyFileManager.h"
#include "platform/Json.h"
#include "utility/EnginePathUtility.h"
#include "utility/File.h"
#include "utility/Numbers.h"

namespace ziz {

namespace {

/// The defaults if there is no such file.
template <class Settings>
Settings Load(std::string_view name)
{
    auto path = fmt::format("{}/{}.json", EnginePathUtility::StreamingAssetsPath(), name);
    auto file = ReadFileIfExists(path);
    if (!file)
        return {};
    try
    {
        return FromJson<Settings>(AsText(*file));
    }
    catch (JsonError const& error)
    {
        throw std::runtime_error(fmt::format("\"{}\": {}", path, error.what()));
    }
}

/// Empty stays empty, and needs no key.
std::string Decipher(std::string const& text, KeyType type)
{
    if (text.empty())
        return {};
    auto key = KeyFileManager::Get(type);
    if (!key)
        throw std::runtime_error(fmt::format("the key file \"{}\" is missing", ToString(type)));
    return AESExtension::DecryptText(text, *key);
}

}

std::string ServerUrl(BuildType build, int number)
{
    switch (build)
    {
    case BuildType::Development: return fmt::format("https://dev{}.qevarro.example/api", number);
    case BuildType::Staging: return "https://staging.qevarro.example/api";
    case BuildType::Production: return "https://game.qevarro.example/api";
    case BuildType::Review: return "https://review.qevarro.example/api";
    }
    return {};
}

ProjectSettings& ProjectSettings::Current()
{
    static auto settings = Load<ProjectSettings>("ProjectSettings");
    return settings;
}

std::string ProjectSettings::SignInUrl() const
{
    return signInUrl.empty() ? url.substr(0, url.rfind("/api")) + "/signin" : signInUrl;
}

std::string ProjectSettings::GetMediaCryptoKey() const { return Decipher(mediaCryptoKey, KeyType::MediaKit); }

KeyInfo const& KeyInfo::Instance()
{
    static auto const info = Load<KeyInfo>("KeyInfo");
    return info;
}

std::string KeyInfo::Read(std::string KeyInfo::*value) const { return Decipher(this->*value, KeyType::KeyInfo); }

Version const& Version::Instance()
{
    static auto const version = Load<Version>("Version");
    return version;
}

std::string const& Version::ApplicationVersion() const
{
    auto pieces = Split(applicationVersion, ".");
    if (pieces.size() != 3 || !std::ranges::all_of(pieces, [](auto const& piece) { return ParseNumber<int>(piece).has_value(); }))
        throw std::runtime_error("バージョンの指定が正しくありません");
    return applicationVersion;
}

}
