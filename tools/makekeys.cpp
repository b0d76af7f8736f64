// Use: makekeys FOLDER. Writes the key files that the packaged folder still lacks, and the names by which services know the game.
#include "framework/KeyFileManager.h"
#include "framework/settings/ProjectSettings.h"
#include "platform/Json.h"
#include "utility/EnginePathUtility.h"
#include "utility/File.h"

using namespace ziz;

/// Names of our own: whatever measures the game writes into a file.
static void CreateKeyInfo(std::string const& folder)
{
    auto const path = folder + "/KeyInfo.json";
    if (std::filesystem::exists(path))
        return;
    auto roots = EnginePathUtility::StorageRoots::ForUser();
    roots.assets = folder;
    EnginePathUtility::SetStorageRoots(roots);
    auto const key = KeyFileManager::Get(KeyType::KeyInfo).value();
    auto const name = [&](std::string_view text) { return AESExtension::EncryptText(text, key); };
    ReplaceFile(path, ToJson(KeyInfo{.attributionSdkKey = name("qevarro"), .attributionAppId = name("qevarro"), .engagementSdkToken = name("qevarro")},
                             JsonStyle::Indented));
}

int main(int count, char** arguments)
{
    if (count != 2)
    {
        fmt::print(stderr, "Use: makekeys FOLDER\n");
        return 2;
    }
    KeyFileManager::CreateMissing(arguments[1]);
    CreateKeyInfo(arguments[1]);
}
