// The manifest of a content directory: which files it holds, and whether they are still the right ones.
#pragma once

#include "platform/Fields.h"

namespace Extensions {

/// Which content it is.
struct ContentSettings
{
    std::string name;
    int build = 0;

    FIELDS(ContentSettings, name, build)
};

class ContentInfo
{
public:
    struct FileInfo
    {
        std::string name;  ///< below the content directory, with "/" between folders
        int64_t size = 0;
        std::string hash;  ///< SHA-1
        std::string version;

        FIELDS(FileInfo, name, size, hash, version)
    };

    std::string version = "0.0.1.1";
    std::vector<FileInfo> data;

    /// Lists these files by their place below `baseDir`; one that lies elsewhere keeps its whole path.
    void AddFiles(std::vector<std::string> const& files, std::string const& baseDir);

    /// Whether all files are there unchanged. The log tells which is not.
    bool CheckContent(std::string const& dir) const;

    /// Whether the file that `from` describes is missing here or in `dir`, or is another one.
    bool CheckUpdate(FileInfo const& from, std::string const& dir) const;

    bool Contains(std::string_view name) const { return Find(name) != data.end(); }

    /// The entries whose file names begin with this text in lower case.
    std::vector<FileInfo> GetFiles(std::string_view name) const;

    /// Replaces the entry of this name, or adds one.
    void Update(FileInfo from);
    void Remove(std::string_view name);

    /// None if there is no such file; throws if it is no manifest.
    static std::optional<ContentInfo> LoadFromFile(std::string const& path);

    /// Sorts the entries and drops those with the file name of the manifest itself.
    void SaveToFile(std::string const& path);

    FIELDS(ContentInfo, version, data)

private:
    std::vector<FileInfo>::const_iterator Find(std::string_view name) const { return std::ranges::find(data, name, &FileInfo::name); }
};

}
