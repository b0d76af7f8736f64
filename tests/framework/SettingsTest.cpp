#include "framework/KeyFileManager.h"
#include "framework/settings/ProjectSettings.h"
#include "TestFolder.h"
#include "utility/EnginePathUtility.h"

#include <gtest/gtest.h>

using namespace ziz;

TEST(Settings, NameAVersionOfThreeNumbers)
{
    for (auto const* good : {"1.0.0", "1.02.3"})
        EXPECT_EQ(Version{good}.ApplicationVersion(), good);
    for (auto const* wrong : {"", "1.0", "1.0.0.0", "1.0.beta", "1..0"})
        EXPECT_THROW(Version{wrong}.ApplicationVersion(), std::runtime_error) << wrong;
}

TEST(Settings, DecipherKeys)
{
    TestFolder const folder;
    auto roots = EnginePathUtility::StorageRoots::Below(folder);
    roots.assets = folder;
    EnginePathUtility::SetStorageRoots(roots);

    ProjectSettings settings;
    EXPECT_EQ(settings.GetMediaCryptoKey(), "");
    settings.mediaCryptoKey = "not empty";
    EXPECT_THROW(settings.GetMediaCryptoKey(), std::runtime_error);
    KeyFileManager::CreateMissing(folder);
    settings.mediaCryptoKey = AESExtension::EncryptText("12345", *KeyFileManager::Get(KeyType::MediaKit));
    EXPECT_EQ(settings.GetMediaCryptoKey(), "12345");

    KeyInfo const info{.storePublicKey = AESExtension::EncryptText("of the store", *KeyFileManager::Get(KeyType::KeyInfo))};
    EXPECT_EQ(info.Read(&KeyInfo::storePublicKey), "of the store");
    EXPECT_EQ(info.Read(&KeyInfo::googleClientId), "");
}
