#include "framework/download/FileVersions.h"

#include "framework/application/EngineConsole.h"
#include "platform/Log.h"
#include "utility/Text.h"

namespace Modules {

namespace {

std::string TurnOver(std::string_view bytes)
{
    std::string turned(bytes);
    for (auto& byte : turned)
        byte = char(~byte);
    return turned;
}

}

FileVersions::Handler FileVersions::handler{&TurnOver, &TurnOver};

FileVersions::FileVersions(Path const& folder) : file(folder / "version")
{
    Stopwatch const watch;
    auto const content = ReadFileIfExists(file);
    if (!content)
        return;
    for (auto const& line : Split(FixLineEnd(handler.Decode(AsText(*content))), "\n"))
    {
        auto parts = Split(line, "|");
        if (parts.size() > 1 && !parts[0].empty() && !parts[1].empty())
            versions[parts[0]] = parts[1];
    }
    EngineConsole::Event(folder.filename().string(), "LoadVersion: ({:.2f}ms)", watch.Milliseconds());
}

std::string const& FileVersions::Get(std::string const& fileName) const
{
    static std::string const none;
    auto found = versions.find(fileName);
    return found == versions.end() ? none : found->second;
}

void FileVersions::Set(std::string const& fileName, std::string const& version)
{
    if (version.empty())
        versions.erase(fileName);
    else
        versions[fileName] = version;

    isSaved = false;
    if (std::chrono::steady_clock::now() - savedAt > std::chrono::seconds(1))
        Save();
}

void FileVersions::Save()
{
    if (isSaved)
        return;

    std::string text;
    for (auto const& [fileName, version] : versions)
        text += fmt::format("{}|{}\n", fileName, version);
    try
    {
        ReplaceFile(file, handler.Encode(text));
        isSaved = true;
    }
    catch (std::exception const& error)
    {
        LogError("The versions of what was downloaded could not be saved: {}", error.what());
    }
    savedAt = std::chrono::steady_clock::now();
}

void FileVersions::Clear()
{
    versions.clear();
    isSaved = true;
    std::error_code ignored;
    remove(file, ignored);
}

}
