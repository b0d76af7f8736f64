// Which version of each downloaded file is on disk. Kept in the small file "version" beside them.
#pragma once

#include "utility/File.h"

namespace Modules {

class FileVersions
{
public:
    /// Ours turn the file's bytes over, so that nobody takes them for text to edit.
    struct Handler
    {
        std::string (*Encode)(std::string_view text);
        std::string (*Decode)(std::string_view bytes);
    };
    static Handler handler;

    FileVersions() = default;
    explicit FileVersions(Path const& folder);

    /// Empty for a file that was never downloaded whole.
    std::string const& Get(std::string const& fileName) const;

    /// Many changes in a row are written about once a second; `Save` writes what is left.
    void Set(std::string const& fileName, std::string const& version);
    void Forget(std::string const& fileName) { Set(fileName, {}); }
    void Save();

    /// Forgets all, and the file too.
    void Clear();

private:
    Path file;
    bool isSaved = true;
    std::chrono::steady_clock::time_point savedAt;
    std::map<std::string, std::string> versions;
};

}
