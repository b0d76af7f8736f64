#include "framework/KeyFileManager.h"
#include "TestFolder.h"
#include "utility/EnginePathUtility.h"
#include "utility/File.h"

#include <gtest/gtest.h>

using namespace Modules;
using namespace Modules::Crypto;
namespace fs = std::filesystem;

namespace {

class KeyFiles : public testing::Test
{
protected:
    TestFolder const folder;

    void SetUp() override
    {
        auto roots = EnginePathUtility::StorageRoots::Below(folder);
        roots.assets = folder;
        EnginePathUtility::SetStorageRoots(roots);
    }
};

}

TEST_F(KeyFiles, HoldOneKeyForEachPurpose)
{
    auto mediaKit = folder + "/" + KeyFileManager::GetLoadPath(KeyType::MediaKit);
    EXPECT_TRUE(mediaKit.ends_with("/files/036b97861c8e73457b31972aa653673ec5bc1b214dea6cba2ca1eee31f2994d2"));
    EXPECT_FALSE(KeyFileManager::Get(KeyType::MediaKit));

    KeyFileManager::Create(mediaKit, "0123456789abcdef", "fedcba9876543210");
    auto first = ReadFile(mediaKit);
    EXPECT_EQ(AsText(first).find("0123456789abcdef"), std::string::npos);
    KeyFileManager::CreateMissing(folder);
    EXPECT_EQ(ReadFile(mediaKit), first) << "an existing key stays";
    EXPECT_EQ(AsText(KeyFileManager::Get(KeyType::MediaKit)->Key()), "0123456789abcdef");
    EXPECT_EQ(AsText(KeyFileManager::Get(KeyType::MediaKit)->Iv()), "fedcba9876543210");
    EXPECT_NE(KeyFileManager::Get(KeyType::Api)->Key(), KeyFileManager::Get(KeyType::MasterData)->Key());
}

TEST_F(KeyFiles, NameTheFileThatIsDamaged)
{
    auto path = folder + "/" + KeyFileManager::GetLoadPath(KeyType::Api);
    ReplaceFile(path, "no key at all");
    try
    {
        KeyFileManager::Get(KeyType::Api);
        FAIL();
    }
    catch (std::runtime_error const& error)
    {
        EXPECT_NE(std::string_view(error.what()).find(path), std::string::npos);
    }
}
