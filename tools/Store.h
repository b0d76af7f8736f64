// What was ever made on this computer, for every clone and kind of build. What nobody took for a month goes.
#pragma once

#include "utility/EnginePathUtility.h"
#include "utility/File.h"
#include "utility/Hash.h"

/// Takes `file` from the store, or lets `make` write it and keeps it. `mark` changes with all that it is made from.
template <class TMake>
void MakeOnce(std::string const& mark, Extensions::Path const& file, TMake make)
{
    using namespace std::filesystem;
    path const folder = Extensions::EnginePathUtility::StorageRoots::ForUser().cache + "-made";
    path const kept = folder / (mark + file.extension().string());
    if (auto const content = Extensions::ReadFileIfExists(kept))
    {
        last_write_time(kept, file_time_type::clock::now());
        return Extensions::ReplaceFile(file, *content);
    }
    create_directories(file.parent_path());
    make();
    Extensions::ReplaceFile(kept, Extensions::ReadFile(file));
    std::error_code gone;
    for (auto const& entry : directory_iterator(folder))
        if (auto const used = entry.last_write_time(gone); !gone && file_time_type::clock::now() - used > std::chrono::days(30))
            remove(entry, gone);  // what has no time was just renamed by another clone, which may write it anew
}

/// Changes with the program itself, whose sources lie beside `main`.
inline std::string ProgramText(Extensions::Path const& main)
{
    std::vector<Extensions::Path> sources;
    for (auto const& entry : std::filesystem::recursive_directory_iterator(main.parent_path()))
        if (entry.path().extension() == ".cpp")
            sources.push_back(entry.path());
    std::ranges::sort(sources);
    std::string text;
    for (auto const& source : sources)
        text += Extensions::ReadTextFile(source);
    return text;
}
