// What was set when the program was built: "ProjectSettings.json", "KeyInfo.json" and "Version.json" among the packaged files.
#pragma once

#include "platform/Fields.h"
#include "utility/Constants.h"

namespace ziz {

/// Where the game server of each build answers. Developers have several.
std::string ServerUrl(BuildType build, int number = 1);

struct ProjectSettings
{
    std::string url = "http://localhost:8080/api";  ///< of the game server
    std::string signInUrl;  ///< where the services' accounts are signed in with; empty: the game server stands in for them
    std::string externalResourcesFolderName;
    std::string shareResourcesFolderName;
    std::string mediaCryptoKey;  ///< enciphered

    static ProjectSettings const& Instance() { return Current(); }
    /// Another game server than the one that was set when the program was built.
    static void SetApiEntryPoint(std::string url) { Current().url = std::move(url); }

    std::string SignInUrl() const;

    /// The key of sounds and movies; empty if they are not enciphered.
    std::string GetMediaCryptoKey() const;

    FIELDS(ProjectSettings, url, signInUrl, externalResourcesFolderName, shareResourcesFolderName, mediaCryptoKey)

private:
    static ProjectSettings& Current();
};

/// What outside services know this game by; empty where it uses none. The file has it enciphered.
struct KeyInfo
{
    std::string attributionSdkKey, attributionAppId;
    std::string googleClientId, googleReversedClientId;
    std::string engagementSdkToken;
    std::string storePublicKey;

    static KeyInfo const& Instance();

    /// `KeyInfo::Instance().Read(&KeyInfo::storePublicKey)`. Plain text is kept nowhere.
    std::string Read(std::string KeyInfo::*value) const;

    FIELDS(KeyInfo, attributionSdkKey, attributionAppId, googleClientId, googleReversedClientId, engagementSdkToken, storePublicKey)
};

struct Version
{
    std::string applicationVersion = "1.0.0";
    int buildNumber = 1;
    std::string branchName;

    static Version const& Instance();

    /// Throws unless it is three numbers with dots between them.
    std::string const& ApplicationVersion() const;

    FIELDS(Version, applicationVersion, buildNumber, branchName)
};

}
