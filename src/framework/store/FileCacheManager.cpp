#include "framework/store/FileCacheManager.h"

#include "framework/store/LocalDataModel.h"
#include "platform/Log.h"
#include "utility/EnginePathUtility.h"
#include "utility/File.h"
#include "utility/Hash.h"
#include "utility/InstallationKey.h"
#include "utility/PathUtility.h"
#include "utility/Sequences.h"
#include "utility/Time.h"

namespace fs = std::filesystem;

namespace ziz::FileCacheManager {

namespace {

struct CacheFileData
{
    std::string Source;
    int64_t UpdateAt = 0;
    int64_t ExpireAt = 0;

    bool IsExpired() const { return TimeExtensions::ToUnixTime(DateTime::Now()) >= ExpireAt; }

    FIELDS(CacheFileData, Source, UpdateAt, ExpireAt)
};

/// The index, at most one entry for each source.
struct CacheData : LocalData::Record<CacheData, LoadDirectoryType::BaseDirectory>
{
    static constexpr std::string_view FileName = "__FileCache_";

    std::vector<CacheFileData> files;

    FIELDS(CacheData, files)
};

std::string PathOf(std::string_view source)
{
    return PathUtility::Combine(CacheDirectory(), Sha256(source));
}

}

std::string CacheDirectory()
{
    return PathUtility::Combine(EnginePathUtility::TemporaryCachePath(), "Cache");
}

void Save(ByteView content, std::string_view source, int64_t updateAt, int64_t expireAt)
{
    if (content.empty())
        return;
    try
    {
        ReplaceFile(PathOf(source), AESExtension::Encrypt(content, InstallationKey()));
    }
    catch (std::system_error const& error)
    {
        return LogWarning("{} must be loaded again next time: {}", source, error.what());
    }

    auto index = LocalDataModel::Get<CacheData>();
    auto* entry = FirstWith(index->files, source, &CacheFileData::Source);
    if (!entry)
        entry = &index->files.emplace_back();
    *entry = {std::string(source), updateAt, expireAt};
    index->Save();
}

bool HasCache(std::string_view source, int64_t updateAt)
{
    auto const* entry = FirstWith(LocalDataModel::Get<CacheData>()->files, source, &CacheFileData::Source);
    return entry && entry->UpdateAt == updateAt && !entry->IsExpired() && fs::exists(PathOf(source));
}

std::optional<Bytes> Load(std::string_view source)
{
    auto file = ReadFileIfExists(PathOf(source));
    if (!file)
        return std::nullopt;
    try
    {
        return AESExtension::Decrypt(*file, InstallationKey());
    }
    catch (CipherError const&)
    {
        LogWarning("the cached copy of {} is damaged", source);
        fs::remove(PathOf(source));
        return std::nullopt;
    }
}

void CleanExpiredFiles()
{
    auto index = LocalDataModel::Get<CacheData>();
    for (auto const& entry : index->files)
        if (entry.IsExpired())
            fs::remove(PathOf(entry.Source));
    if (std::erase_if(index->files, std::mem_fn(&CacheFileData::IsExpired)) > 0)
        index->Save();
}

}
