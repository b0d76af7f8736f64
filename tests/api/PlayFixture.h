// A player at home, on a server that plays by the game's tables.
#pragma once

#include "ApiFixture.h"

#include "api/LoginSequence.h"
#include "api/PhoneStore.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/TutorialManager.h"
#include "master/MasterDefinition.h"
#include "utility/File.h"

namespace ziz {

class PlayFixture : public ApiFixture
{
protected:
    PlayFixture()
    {
        auto const content = std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "content";
        server.emplace(GameServerProcess::Options{.data = folder + "/server", .content = content, .mayMisbehave = true});
        SystemModel::Instance().SetApiUrl(server->ApiUrl());
        auto const key = KeyFileManager::Get(KeyType::MasterData);
        for (auto const& table : masters)
            table->Install(table->GetFileReader()(ReadFile(content / Master::GetMasterFileName(*table, key)), key));
        for (auto const& table : masters)
            table->OnSetup();
        Join();
        Login();
    }

    ~PlayFixture() override
    {
        PhoneStore::ReleaseInstance();
        RuntimeData::DeleteInstance();
        UserData::DeleteInstance();
    }

    void Login()
    {
        ASSERT_TRUE(Await(client->AppInit()));
        SystemModel::Instance().SetApiUrl(server->ApiUrl());
        ASSERT_FALSE(IsGivenUp(LoginSequence::UserLogin()));
    }

    /// As one of the server's players who are far advanced: "MidWay", "Far" or "Full".
    void JoinAs(std::string const& sample, int tutorialStep = TutorialStep::End)
    {
        UseDevice(sample);
        client->LoadAuthInfo();
        USER_ADD_REQ const request{.playerName = sample, .password = std::string(32, '0'), .tutorialStep = tutorialStep};
        auto const added = Await(client->Post<USER_ADD_RES>("sample/add", request, NoSession));
        ASSERT_TRUE(added);
        auto const account = LocalDataModel::Get<LocalData::UserIdData>();
        account->userId = added->playerId;
        account->password = request.password;
        account->Save();
        Login();
    }

    void CrashServer()
    {
        server->Kill();
        server->Start();
    }

    /// The program and the server crash and come back.
    void Restart()
    {
        CrashServer();
        PhoneStore::ReleaseInstance();
        UseDevice(device);
        client->LoadAuthInfo();
        Login();
    }

    /// The server's clock goes on by so much.
    void Pass(std::chrono::seconds time)
    {
        passed += time;
        TellServer(fmt::format("ahead={}", passed.count()));
    }

    static UserData& User() { return *UserData::Instance(); }
    static RuntimeData& Runtime() { return *RuntimeData::Instance(); }

    std::chrono::seconds passed{};
    Master::Tables const masters = Master::NewMasters();
};

}
