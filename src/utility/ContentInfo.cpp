#include "utility/ContentInfo.h"

#include "platform/Json.h"
#include "platform/Log.h"
#include "utility/File.h"
#include "utility/Hash.h"
#include "utility/PathUtility.h"
#include "utility/Text.h"

namespace Extensions {

namespace {

std::string FullPath(std::string const& path)
{
    return PathUtility::ConvertPathSeparator(std::filesystem::absolute(path).lexically_normal().string());
}

std::string_view FileName(std::string_view path)
{
    return path.substr(path.rfind('/') + 1);
}

}

void ContentInfo::AddFiles(std::vector<std::string> const& files, std::string const& baseDir)
{
    auto const base = PathUtility::Combine(FullPath(baseDir), "") + "/";
    for (auto const& file : files)
    {
        auto const path = FullPath(file);
        auto const content = ReadFile(file);
        data.push_back({path.substr(path.starts_with(base) ? base.size() : 0), int64_t(content.size()), Sha1(content), "1.0.0"});
    }
}

bool ContentInfo::CheckContent(std::string const& dir) const
{
    return std::ranges::all_of(data, [&](FileInfo const& file) {
        auto const path = PathUtility::CombineInside(dir, file.name);
        bool const isRight = Sha1(ReadFile(path)) == file.hash;
        Log("{}: {}", path, isRight ? "ok" : "error");
        return isRight;
    });
}

bool ContentInfo::CheckUpdate(FileInfo const& from, std::string const& dir) const
{
    auto const known = Find(from.name);
    if (known == data.end() || known->hash != from.hash || known->size != from.size)
        return true;

    std::error_code missing;
    auto const size = std::filesystem::file_size(PathUtility::CombineInside(dir, from.name), missing);
    return missing || int64_t(size) != known->size;
}

std::vector<ContentInfo::FileInfo> ContentInfo::GetFiles(std::string_view name) const
{
    std::vector<FileInfo> found;
    std::ranges::copy_if(data, std::back_inserter(found),
                         [start = ToLower(name)](FileInfo const& file) { return FileName(file.name).starts_with(start); });
    return found;
}

void ContentInfo::Update(FileInfo from)
{
    auto const known = Find(from.name);
    if (known == data.end())
        data.push_back(std::move(from));
    else
        data[size_t(known - data.begin())] = std::move(from);
}

void ContentInfo::Remove(std::string_view name)
{
    if (auto const known = Find(name); known != data.end())
        data.erase(known);
}

std::optional<ContentInfo> ContentInfo::LoadFromFile(std::string const& path)
{
    auto const content = ReadFileIfExists(path);
    return content ? std::optional(FromJson<ContentInfo>(AsText(*content))) : std::nullopt;
}

void ContentInfo::SaveToFile(std::string const& path)
{
    std::erase_if(data, [&](FileInfo const& file) { return FileName(file.name) == FileName(path); });
    std::ranges::stable_sort(data, {}, &FileInfo::name);
    ReplaceFile(path, ToJson(*this));
}

}
