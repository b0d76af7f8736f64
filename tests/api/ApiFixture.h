// A game client with a real game server beside it.
#pragma once

#include "api/ApiManager.h"
#include "api/GameServerProcess.h"
#include "data/local/UserIdData.h"
#include "data/system/SystemModel.h"
#include "framework/KeyFileManager.h"
#include "framework/application/BlockInput.h"
#include "framework/settings/Config.h"
#include "framework/store/LocalDataModel.h"
#include "GivenUp.h"
#include "TestFolder.h"
#include "utility/EnginePathUtility.h"

#include <httplib.h>

namespace ziz {

using Modules::BlockInputManager;

/// Notes what the player would see, and answers for him.
struct SilentWindows : ApiWindows
{
    struct Seen
    {
        int reconnects = 0;
        std::vector<std::string> errors;
        std::string maintenance;
        std::function<bool()> wantsToRetry = [] { return false; };
    };

    explicit SilentWindows(Seen& seen) : seen(seen) {}

    Task<bool> AskReconnect() override
    {
        ++seen.reconnects;
        co_return seen.wantsToRetry();
    }
    Task<> ShowErrorCode(std::string shownCode) override
    {
        seen.errors.push_back(shownCode);
        co_return;
    }
    Task<> ShowMaintenance(std::string message) override
    {
        seen.maintenance = message;
        co_return;
    }
    bool CheckContentsUpdate(CommonResponse const&) override { return true; }

    Seen& seen;
};

class ApiFixture : public GameFixture
{
protected:
    /// What an operation answers. One that was given up reads as refused.
    template <class T>
    static T Await(Task<T> task)
    {
        if (!IsGivenUp(task))
            return GameFixture::Await(std::move(task));
        if constexpr (std::is_same_v<T, Result>)
            return Result::Refused(ResultCode::Cancel);
        else if constexpr (requires(T reply) { reply.result.code; })
            return {Result::Refused(ResultCode::Cancel), nullptr};
        else
            return {};
    }

    ApiFixture()
    {
        Config::TutorialSkip = true;
        UseDevice("device");
        server.emplace(GameServerProcess::Options{.data = folder + "/server", .mayMisbehave = true});
        SystemModel::Instance().SetApiUrl(server->ApiUrl());
    }

    ~ApiFixture() override
    {
        EXPECT_FALSE(BlockInputManager::Instance().IsBlocking());
        ApiManager::DeleteInstance();
        LocalDataModel::ReleaseInstance();
    }

    /// Starts the program anew, with the files of this device.
    void UseDevice(std::string const& name)
    {
        device = name;
        ApiManager::DeleteInstance();
        LocalDataModel::ReleaseInstance();
        EnginePathUtility::SetStorageRoots(EnginePathUtility::StorageRoots::Below(folder + "/" + name));
        client = &ApiManager::CreateInstance(std::make_unique<SilentWindows>(seen));
    }

    /// "expire", or "trouble=Maintenance&path=user/login&times=2"
    void TellServer(std::string const& order)
    {
        ASSERT_TRUE(httplib::Client(server->Url()).Post("/control?" + order));
    }

    std::string PlayerId() const { return LocalDataModel::Get<LocalData::UserIdData>()->userId; }

    /// Makes a player on this device.
    void Join(std::string const& name = "Aki")
    {
        client->LoadAuthInfo();
        ASSERT_TRUE(Await(client->UserAdd(name)));
    }

    TestFolder const folder;
    SilentWindows::Seen seen;
    Ref<ApiManager> client;
    std::optional<GameServerProcess> server;
    std::string device;
};

}
