// What was set when the program was built: "ProjectSettings.json" and "Version.json" among the packaged files.
#pragma once

#include "platform/Fields.h"

namespace ziz {

struct ProjectSettings
{
    std::string url = "http://localhost:8080/api";  ///< of the game server
    std::string externalResourcesFolderName;
    std::string shareResourcesFolderName;
    std::string mediaCryptoKey;  ///< enciphered

    static ProjectSettings const& Instance() { return Current(); }
    /// Another game server than the one that was set when the program was built.
    static void SetApiEntryPoint(std::string url) { Current().url = std::move(url); }

    /// The key of sounds and movies; empty if they are not enciphered.
    std::string GetMediaCryptoKey() const;

    FIELDS(ProjectSettings, url, externalResourcesFolderName, shareResourcesFolderName, mediaCryptoKey)

private:
    static ProjectSettings& Current();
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
