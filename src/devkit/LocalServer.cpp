#include "devkit/LocalServer.h"

#include "devkit/play/PlayScript.h"
#include "framework/NetworkConnection.h"
#include "framework/settings/ProjectSettings.h"
#include "utility/EnginePathUtility.h"

namespace ziz::devkit {

namespace {

/// Beside the folder of this program.
std::string BuiltContent()
{
    auto content = std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "content";
    if (!exists(content / "list.json"))
        throw std::runtime_error(fmt::format("{} is missing: ./play makes it", (content / "list.json").string()));
    return content;
}

}

LocalServer::LocalServer()
    : folder(EnginePathUtility::PersistentDataPath() + "/LocalServer"), server({.data = folder, .content = BuiltContent(), .mayMisbehave = true})
{
    ProjectSettings::SetApiEntryPoint(server.ApiUrl());
    Modules::NetworkConnection::SetReachabilityTest([] { return true; });
    AddCommands();
}

void LocalServer::AddCommands()
{
    PlayScript::AddCommand("server", [this](PlayScript&, PlayScript::Words const& words) -> Task<> {
        auto order = words.size() > 1 ? words[1] : "";
        if (order == "start")
            server.Start();
        else if (order == "stop")
            server.Stop();
        else if (order == "kill")
            server.Kill();
        else
            throw PlayScript::Failure("a server can be told to start, to stop, or be killed by \"kill\"");
        return {};
    });
}

}
