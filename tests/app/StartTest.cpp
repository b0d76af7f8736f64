#include "api/ApiManager.h"
#include "app/cover/LoadingIcon.h"
#include "app/start/InitializeObject.h"
#include "framework/KeyFileManager.h"
#include "platform/Frame.h"
#include "TestFolder.h"
#include "utility/EnginePathUtility.h"

#include <fstream>

#include <gtest/gtest.h>

using namespace ziz;

TEST(Start, GoesOnWithTheStepThatFailed)
{
    Scheduler::Get().Reopen();
    TestFolder const folder;
    auto roots = EnginePathUtility::StorageRoots::Below(folder);
    roots.assets = folder;
    EnginePathUtility::SetStorageRoots(roots);
    KeyFileManager::CreateMissing(folder);
    auto const key = folder / KeyFileManager::GetLoadPath(KeyType::FileCache);
    std::ofstream(key) << "damaged";

    auto& start = InitializeObject::Instance();
    std::string problem;
    auto attempt = [&]() mutable -> Task<> {
        try
        {
            co_await start.Initialize();
        }
        catch (std::exception const& error)
        {
            problem = error.what();
        }
    };
    attempt().Forget();
    EXPECT_NE(problem, "");
    EXPECT_FALSE(start.Initialized());

    std::filesystem::remove(key);
    KeyFileManager::CreateMissing(folder);
    attempt().Forget();
    EXPECT_TRUE(start.Initialized());

    Scheduler::Get().Shutdown();
    EndSingletons();
    for (auto const& root : std::vector(SceneTree::Persistent().Roots()))
        root->DestroyNow();
}

TEST(LoadingIcon, IsSeenWhileAnyoneNeedsIt)
{
    auto isSeen = [] { return SceneTree::Persistent().Roots().back()->IsActive(); };
    auto& manager = LoadingIconManager::Instance();
    EXPECT_FALSE(isSeen());
    std::optional<LoadingIconScope> first(std::in_place), second(std::in_place);
    first.reset();
    EXPECT_TRUE(isSeen());
    manager.ForceHide();
    LoadingIconScope third;
    second.reset();
    EXPECT_TRUE(isSeen());
}
