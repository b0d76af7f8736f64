// Owns every master table, keeps their files up to date and loads them.
#pragma once

#include "framework/download/FileDownLoader.h"
#include "framework/download/FileVersions.h"
#include "master/Tables.h"
#include "utility/Singleton.h"

namespace ziz::Master {

/// A table file as the game server lists it.
struct MasterInfo
{
    std::string fileName;
    std::string hash;  ///< its version
    uint64_t size = 0;

    FIELDS(MasterInfo, fileName, hash, size)
};

/// The name of a table's file, on the server as on disk.
std::string GetMasterFileName(TableBase const& table, MasterKey const& key);

class MasterManager : public Extensions::Singleton<MasterManager>
{
public:
    Tables const& GetTables() const { return tables; }
    void Register(Tables more) { std::ranges::move(more, std::back_inserter(tables)); }
    /// Ends this table, and with it updates and loads.
    void Remove(TableBase const& table) { CancelAll(), std::erase_if(tables, [&](auto const& one) { return one.get() == &table; }); }
    void Clear() { CancelAll(), tables.clear(); }

    /// The files lie in its folder "Master".
    void SetInstallDirectory(std::string const& directory);
    std::string const& InstallDirectory() const { return installDirectory; }

    void SetCryptoKey(MasterKey key) { cryptoKey = std::move(key); }

    /// Those of the server's files that are not on disk in this version.
    std::vector<MasterInfo> RequireUpdateMasters(std::vector<MasterInfo> const& serverFiles) const;

    /// Downloads files that lie below this URL. False if one failed: those that came whole stay, as do the old ones.
    Task<bool> UpdateMaster(std::string downloadUrl, std::vector<MasterInfo> files, CancelToken token = {}, std::function<void(float)> onProgress = {});

    /// False if a file is missing or damaged: every table keeps its rows, and the next update brings the file again.
    Task<bool> LoadMaster(CancelToken token = {});

    /// Ends updates and loads.
    void CancelAll() { std::exchange(cancel, CancelSource()).Cancel(); }

    /// Forgets what was downloaded, so that everything comes again.
    void ClearMasterVersion() { versions.Clear(); }

    Event<std::string const&, double> onUpdateMaster;  ///< after each file: its name, and how many milliseconds it took
    Event<> onLoadFinish;
    Event<std::string> onError;

protected:
    void OnCreate() override;

private:
    struct Loaded;

    Task<> Download(std::string downloadUrl, MasterInfo file, CancelToken token);
    Task<Loaded> Read(TableBase& table, CancelToken token);
    bool CheckFiles(std::vector<Loaded> const& all);
    bool Install(std::vector<Loaded>& all);
    bool Fail(std::string const& problem);

    Tables tables;
    std::string installDirectory;
    MasterKey cryptoKey;
    Modules::FileVersions versions;
    Own<Modules::Net::FileDownLoader> downLoader;
    CancelSource cancel;
};

}
