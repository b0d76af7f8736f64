// Finds the records that the game keeps on this device, whichever account they belong to.
#pragma once

#include "framework/store/LocalData.h"
#include "utility/Cipher.h"
#include "utility/Singleton.h"

#include <set>

namespace ziz {

class LocalDataModel : public Extensions::Singleton<LocalDataModel>
{
public:
    LocalDataModel();

    /// The same object each time. Without a file it holds its defaults. While no account is current, the records
    /// of accounts lie beside those of the device.
    template <std::derived_from<LocalData::ILocalData> T>
    static std::shared_ptr<T> Get()
    {
        return std::static_pointer_cast<T>(Instance().Find(T::FileName, T::Directory, []() -> Record { return std::make_shared<T>(); }));
    }

    /// Reads it anew. Who has the old object keeps it, and what he changed in it.
    template <std::derived_from<LocalData::ILocalData> T>
    static std::shared_ptr<T> Load()
    {
        Instance().records.erase(Instance().GetPath(T::FileName, T::Directory));
        return Get<T>();
    }

    template <std::derived_from<LocalData::ILocalData> T>
    static void Delete() { Instance().Remove(T::FileName, T::Directory); }

    /// Whether its file was found damaged, at whatever start. It may have been read from the copy.
    template <std::derived_from<LocalData::ILocalData> T>
    static bool WasDamaged() { return exists(Instance().DamagedFile(T::FileName, T::Directory)); }

    /// Deletes all records of the current account, or those of the device with every account.
    static void DeleteAll(LoadDirectoryType directory);

    /// Accounts are named by 32 lower-case hexadecimal digits. Nothing means no account.
    static void SetCurrentUserAccount(std::string_view uuid);
    static std::string const& CurrentUserAccount() { return Instance().account; }

    /// Those that have records here; the one that was written last comes first.
    static std::vector<std::string> Accounts();
    static void DeleteUserDirectory(std::string_view uuid);

private:
    friend class LocalData::ILocalData;
    using Record = std::shared_ptr<LocalData::ILocalData>;
    using Maker = Record (*)();

    Record Find(std::string_view fileName, LoadDirectoryType directory, Maker make);
    Record Load(std::string_view fileName, std::string const& path, Maker make) const;
    void Write(LocalData::ILocalData& record);
    bool TryWrite(LocalData::ILocalData& record) const;
    void Remove(std::string_view fileName, LoadDirectoryType directory);
    std::filesystem::path DamagedFile(std::string_view fileName, LoadDirectoryType directory);

    std::string GetPath(std::string_view fileName, LoadDirectoryType directory);
    std::string GetUserDirectory(std::string_view uuid) const;
    void DeleteDirectory(std::string const& directory);

    std::string const baseDirectory;
    AesCryptoKey const key;
    std::string account;
    std::unordered_map<std::string_view, std::string> hiddenNames;
    std::unordered_map<std::string, Record> records;
    std::set<std::string> refused;  ///< files that are older than their records
};

}
