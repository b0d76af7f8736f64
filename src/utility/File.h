// Whole files: read at once, and replaced so that a crash leaves either the old content or the new.
#pragma once

#include "platform/Bytes.h"

namespace Extensions {

using Path = std::filesystem::path;

/// Throws if the file can't be read.
Bytes ReadFile(Path const& path);
std::string ReadTextFile(Path const& path);

/// None if there is no such file; any other obstacle throws.
std::optional<Bytes> ReadFileIfExists(Path const& path);

/// The content of a file as long as this object lives, without a copy of it. For large files that are only read.
class MappedFile
{
public:
    explicit MappedFile(Path const& path);
    MappedFile(MappedFile const&) = delete;
    MappedFile& operator=(MappedFile const&) = delete;
    ~MappedFile();

    operator ByteView() const { return content; }

private:
    ByteView content;
};

/// Creates missing folders. A file that holds a secret is `Private`: only its owner may read it.
enum class FileAccess { Normal, Private };
void ReplaceFile(Path const& path, ByteView content, FileAccess access = FileAccess::Normal);

/// The same, and what the file held before stays beside it, at PreviousCopy(path).
void ReplaceFileKeepingCopy(Path const& path, ByteView content);
Path PreviousCopy(Path const& path);

}
