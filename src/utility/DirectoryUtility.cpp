#include "utility/DirectoryUtility.h"

#include "utility/FileUtility.h"

namespace fs = std::filesystem;

namespace Extensions::DirectoryUtility {

namespace {

using Entries = std::vector<fs::directory_entry>;

/// What lies directly in a directory; nothing if it doesn't exist.
Entries EntriesOf(fs::path const& directory)
{
    return fs::is_directory(directory) ? Entries(fs::directory_iterator(directory), {}) : Entries();
}

/// A link to a directory counts as a file: nothing behind it is ours.
bool IsFolder(fs::directory_entry const& entry)
{
    return entry.is_directory() && !entry.is_symlink();
}

void Append(Paths& paths, Paths more)
{
    std::ranges::move(more, std::back_inserter(paths));
}

}

Paths DeleteEmpty(std::string const& directory)
{
    Paths deleted;
    for (auto const& entry : EntriesOf(directory))
    {
        if (!IsFolder(entry))
            continue;
        Append(deleted, DeleteEmpty(entry.path()));
        if (!fs::is_empty(entry.path()))
            continue;
        fs::remove(entry.path());
        deleted.push_back(entry.path());
    }
    return deleted;
}

Paths Clone(std::string const& source, std::string const& destination, CloneOptions const& options)
{
    Paths made;
    Entries entries(fs::directory_iterator(source), {});
    if (!fs::exists(destination))
    {
        fs::create_directories(destination);
        if (options.attributes)
            fs::permissions(destination, fs::status(source).permissions());
        made.push_back(destination);
    }

    for (auto const& entry : entries)
    {
        std::string target = fs::path(destination) / entry.path().filename();
        if (IsFolder(entry))
            Append(made, Clone(entry.path(), target, options));
        else if ((!options.filter || options.filter(entry.path())) && (options.overwrite || !fs::exists(target)))
        {
            fs::copy_file(entry.path(), target, fs::copy_options::overwrite_existing);
            made.push_back(target);
        }
    }
    return made;
}

void Clean(std::string const& directory)
{
    std::error_code ignored;
    for (auto const& entry : EntriesOf(directory))
    {
        if (IsFolder(entry))
            fs::remove_all(entry.path());
        else if (!FileUtility::IsFileLocked(entry.path()))
            fs::remove(entry.path(), ignored);
    }
}

}
