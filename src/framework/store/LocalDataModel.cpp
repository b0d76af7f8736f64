#include "framework/store/LocalDataModel.h"

#include "framework/store/LocalDataFile.h"
#include "platform/Log.h"
#include "utility/DirectoryUtility.h"
#include "utility/EnginePathUtility.h"
#include "utility/InstallationKey.h"
#include "utility/PathUtility.h"

namespace fs = std::filesystem;

namespace ziz {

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
    LocalDataFile::Write(path, GetType(), dynamic_cast<void*>(this), LocalDataModel::Instance().key);
}

void LocalData::ILocalData::SaveWithCopy()
{
    Save();
    Save();  // the first one is the copy now
}

LocalDataModel::LocalDataModel()
    : baseDirectory(PathUtility::Combine(EnginePathUtility::GetPrivateDataPath(), "LocalData")), key(InstallationKey())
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

void LocalDataModel::CopyUserDirectory(std::string_view from, std::string_view to)
{
    auto& model = Instance();
    auto source = model.GetUserDirectory(from), target = model.GetUserDirectory(to);
    auto beside = target + ".new";
    fs::remove_all(beside);
    DirectoryUtility::Clone(source, beside);
    model.DeleteDirectory(target);
    fs::rename(beside, target);
}

void LocalDataModel::DeleteUserDirectory(std::string_view name)
{
    Instance().DeleteDirectory(Instance().GetUserDirectory(name));
}

bool LocalDataModel::HasUserDirectory(std::string_view name)
{
    return fs::exists(Instance().GetUserDirectory(name));
}

LocalDataModel::Record LocalDataModel::Find(std::string_view fileName, LoadDirectoryType directory, Maker make)
{
    auto path = GetPath(fileName, directory);
    auto& record = records[path];
    if (!record)
    {
        record = Load(path, make);
        record->path = path;
    }
    return record;
}

LocalDataModel::Record LocalDataModel::Load(std::string const& path, Maker make) const
{
    for (auto const& file : {Path(path), PreviousCopy(path)})
    {
        auto record = make();
        if (!LocalDataFile::Read(file, record->GetType(), dynamic_cast<void*>(record.get()), key))
            continue;
        if (file == path)
            LocalDataFile::RefreshCopy(path);
        return record;
    }
    return make();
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

std::string LocalDataModel::GetUserDirectory(std::string_view name) const
{
    if (!IsAccount(name) && name != Backup && name != Temp)
        throw std::invalid_argument(fmt::format("\"{}\" is no account", name));
    return PathUtility::Combine(baseDirectory, name);
}

void LocalDataModel::DeleteDirectory(std::string const& directory)
{
    fs::remove_all(directory);
    std::erase_if(records, [&](auto const& entry) { return entry.first.starts_with(directory + '/'); });
}

}
