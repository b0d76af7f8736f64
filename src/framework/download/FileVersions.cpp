#include "framework/download/FileVersions.h"

#include "platform/Log.h"
#include "utility/Text.h"

namespace Modules {

namespace {

/// The file's bytes are turned over, so that nobody takes it for text to edit.
std::string TurnOver(std::string_view bytes)
{
    std::string turned(bytes);
    for (auto& byte : turned)
        byte = char(~byte);
    return turned;
}

}

FileVersions::FileVersions(Path const& folder) : file(folder / "version")
{
    auto content = ReadFileIfExists(file).value_or(Bytes());
    for (auto const& line : Split(FixLineEnd(TurnOver(AsText(content))), "\n"))
    {
        auto parts = Split(line, "|");
        if (parts.size() > 1 && !parts[0].empty() && !parts[1].empty())
            versions[parts[0]] = parts[1];
    }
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
        ReplaceFile(file, TurnOver(text));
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
