#include "utility/File.h"

#include "utility/Descriptor.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/mman.h>
#include <sys/stat.h>

namespace fs = std::filesystem;

namespace Extensions {

namespace {

[[noreturn]] void ThrowErrno(std::string_view doing, Path const& path)
{
    throw std::system_error(errno, std::generic_category(), fmt::format("cannot {} \"{}\"", doing, path.native()));
}

template <class Content>
Content ReadAll(int file, Path const& path)
{
    struct stat status;
    if (fstat(file, &status) != 0)
        ThrowErrno("read", path);

    Content content(size_t(status.st_size), 0);
    size_t done = 0;
    while (done < content.size())
    {
        auto count = read(file, content.data() + done, content.size() - done);
        if (count < 0 && errno != EINTR)
            ThrowErrno("read", path);
        if (count == 0)
            break;
        done += size_t(std::max<ssize_t>(count, 0));
    }
    content.resize(done);
    return content;
}

template <class Content>
Content ReadWhole(Path const& path)
{
    Descriptor file(open(path.c_str(), O_RDONLY | O_CLOEXEC));
    if (file < 0)
        ThrowErrno("open", path);
    return ReadAll<Content>(file, path);
}

void WriteAll(int file, ByteView content, Path const& path)
{
    while (!content.empty())
    {
        auto count = write(file, content.data(), content.size());
        if (count < 0 && errno != EINTR)
            ThrowErrno("write", path);
        content = ByteView(content.subspan(size_t(std::max<ssize_t>(count, 0))));
    }
}

bool IsStillAt(int file, Path const& path)
{
    struct stat opened, named;
    return fstat(file, &opened) == 0 && stat(path.c_str(), &named) == 0 && opened.st_ino == named.st_ino;
}

/// Opens the file for this writer alone. Another writer may have moved it into place while we waited for the lock.
Descriptor OpenLocked(Path const& path, mode_t rights)
{
    for (;;)
    {
        Descriptor file(open(path.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, rights));
        bool const isOurs = file >= 0 && flock(file, LOCK_EX) == 0;
        if (!isOurs && errno != EINTR)
            ThrowErrno("write", path);
        if (isOurs && IsStillAt(file, path))
            return file;
    }
}

void Replace(Path const& path, ByteView content, FileAccess access, bool keepCopy)
{
    if (path.has_parent_path())
        fs::create_directories(path.parent_path());

    Path beside = path.native() + ".new";
    bool const isPrivate = access == FileAccess::Private;
    auto file = OpenLocked(beside, isPrivate ? 0600 : 0644);
    try
    {
        if ((isPrivate && fchmod(file, 0600) != 0) || ftruncate(file, 0) != 0)
            ThrowErrno("write", beside);
        WriteAll(file, content, beside);
        if (fsync(file) != 0)
            ThrowErrno("write", beside);
        if (keepCopy && fs::exists(path))
            fs::rename(path, PreviousCopy(path));
        fs::rename(beside, path);
    }
    catch (...)
    {
        unlink(beside.c_str());
        throw;
    }
}

}

Bytes ReadFile(Path const& path)
{
    return ReadWhole<Bytes>(path);
}

std::string ReadTextFile(Path const& path)
{
    return ReadWhole<std::string>(path);
}

std::optional<Bytes> ReadFileIfExists(Path const& path)
{
    Descriptor file(open(path.c_str(), O_RDONLY | O_CLOEXEC));
    if (file < 0 && errno == ENOENT)
        return std::nullopt;
    if (file < 0)
        ThrowErrno("open", path);
    return ReadAll<Bytes>(file, path);
}

MappedFile::MappedFile(Path const& path)
{
    Descriptor file(open(path.c_str(), O_RDONLY | O_CLOEXEC));
    struct stat status;
    if (file < 0 || fstat(file, &status) != 0)
        ThrowErrno("open", path);
    if (status.st_size == 0)
        return;

    auto* start = mmap(nullptr, size_t(status.st_size), PROT_READ, MAP_PRIVATE, file, 0);
    if (start == MAP_FAILED)
        ThrowErrno("read", path);
    content = {static_cast<uint8_t const*>(start), size_t(status.st_size)};
}

MappedFile::~MappedFile()
{
    if (!content.empty())
        munmap(const_cast<uint8_t*>(content.data()), content.size());
}

void ReplaceFile(Path const& path, ByteView content, FileAccess access)
{
    Replace(path, content, access, false);
}

void ReplaceFileKeepingCopy(Path const& path, ByteView content)
{
    Replace(path, content, FileAccess::Normal, true);
}

Path PreviousCopy(Path const& path)
{
    return path.native() + ".old";
}

}
