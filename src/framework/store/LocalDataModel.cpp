#include "framework/store/LocalDataModel.h"

#include "framework/application/EngineConsole.h"
#include "framework/store/LocalDataFile.h"
#include "platform/Log.h"
#include "utility/EnginePathUtility.h"
#include "utility/InstallationKey.h"
#include "utility/PathUtility.h"

namespace fs = std::filesystem;

namespace ziz {

namespace EngineConsole = Modules::EngineConsole;
namespace LocalDataFile = Modules::LocalDataFile;

namespace {

bool IsAccount(std::string_view uuid)
{
    return uuid.size() == 32 && uuid.find_first_not_of("0123456789abcdef") == uuid.npos;
}

}

void LocalData::ILocalData::Save()
{
    if (path.empty())
        throw std::logic_error("only a record from LocalDataModel::Get can be saved");
    OnSave();
    LocalDataModel::Instance().Write(*this);
}

void LocalData::ILocalData::SaveWithCopy()
{
    Save();
    Save();  // the first one is the copy now
}

LocalDataModel::LocalDataModel()
    : baseDirectory(PathUtility::Combine(EnginePathUtility::AccountsPath(), "LocalData")), key(InstallationKey())
{
}

void LocalDataModel::SetCurrentUserAccount(std::string_view uuid)
{
    if (!uuid.empty() && !IsAccount(uuid))
        throw std::invalid_argument(fmt::format("\"{}\" is no account", uuid));
    Instance().account = uuid;
}

void LocalDataModel::DeleteAll(LoadDirectoryType directory)
{
    auto& model = Instance();
    if (directory == LoadDirectoryType::BaseDirectory)
        model.DeleteDirectory(model.baseDirectory);
    else if (model.account.empty())
        LogError("no account is current: no records were deleted");
    else
        DeleteUserDirectory(model.account);
}

std::vector<std::string> LocalDataModel::Accounts()
{
    std::vector<std::pair<fs::file_time_type, std::string>> found;
    std::error_code failed;
    for (auto const& entry : fs::directory_iterator(Instance().baseDirectory, failed))
        if (auto const name = entry.path().filename().string(); entry.is_directory() && IsAccount(name))
            found.emplace_back(entry.last_write_time(), name);
    std::ranges::sort(found, std::greater());
    std::vector<std::string> accounts;
    for (auto& [time, uuid] : found)
        accounts.push_back(std::move(uuid));
    return accounts;
}

void LocalDataModel::DeleteUserDirectory(std::string_view uuid)
{
    Instance().DeleteDirectory(Instance().GetUserDirectory(uuid));
}

LocalDataModel::Record LocalDataModel::Find(std::string_view fileName, LoadDirectoryType directory, Maker make)
{
    auto path = GetPath(fileName, directory);
    auto& record = records[path];
    if (!record)
    {
        record = Load(fileName, path, make);
        record->fileName = fileName;
        record->path = path;
    }
    return record;
}

LocalDataModel::Record LocalDataModel::Load(std::string_view fileName, std::string const& path, Maker make) const
{
    for (auto const& file : {Path(path), PreviousCopy(path)})
    {
        Stopwatch const watch;
        auto record = make();
        if (!LocalDataFile::Read(fileName, file, record->GetType(), dynamic_cast<void*>(record.get()), key))
            continue;
        if (EngineConsole::IsWorthTelling(watch))
            EngineConsole::Event("LocalData", "Load : {}\nFilePath:{}", fileName, file.native());
        if (file == path)
            LocalDataFile::RefreshCopy(path);
        return record;
    }
    return make();
}

/// Nobody who saves can do anything about a full disk. What it refuses is written with the next record that finds room.
void LocalDataModel::Write(LocalData::ILocalData& record)
{
    if (!TryWrite(record))
    {
        refused.insert(record.path);
        return;
    }
    refused.erase(record.path);
    std::erase_if(refused, [this](auto const& path) {
        auto const found = records.find(path);
        return found == records.end() || TryWrite(*found->second);
    });
}

bool LocalDataModel::TryWrite(LocalData::ILocalData& record) const
{
    Stopwatch const watch;
    bool const isWritten = LocalDataFile::Write(record.fileName, record.path, record.GetType(), dynamic_cast<void*>(&record), key);
    if (isWritten && EngineConsole::IsWorthTelling(watch))
        EngineConsole::Event("LocalData", "Save : {}\nFilePath:{}", record.fileName, record.path);
    return isWritten;
}

Path LocalDataModel::DamagedFile(std::string_view fileName, LoadDirectoryType directory)
{
    return LocalDataFile::DamagedFile(GetPath(fileName, directory));
}

void LocalDataModel::Remove(std::string_view fileName, LoadDirectoryType directory)
{
    auto path = GetPath(fileName, directory);
    LocalDataFile::Delete(path);
    records.erase(path);
}

std::string LocalDataModel::GetPath(std::string_view fileName, LoadDirectoryType directory)
{
    auto& name = hiddenNames[fileName];
    if (name.empty())
        name = LocalDataFile::HideName(fileName, key);

    bool belongsToAccount = directory == LoadDirectoryType::UserDirectory && !account.empty();
    return PathUtility::Combine(belongsToAccount ? GetUserDirectory(account) : baseDirectory, name);
}

std::string LocalDataModel::GetUserDirectory(std::string_view uuid) const
{
    if (!IsAccount(uuid))
        throw std::invalid_argument(fmt::format("\"{}\" is no account", uuid));
    return PathUtility::Combine(baseDirectory, uuid);
}

void LocalDataModel::DeleteDirectory(std::string const& directory)
{
    fs::remove_all(directory);
    std::erase_if(records, [&](auto const& entry) { return entry.first.starts_with(directory + '/'); });
}

}
