#include "master/MasterManager.h"

#include "framework/NetworkConnection.h"
#include "framework/application/EngineConsole.h"
#include "framework/task/FunctionFrameLimiter.h"
#include "utility/EnginePathUtility.h"
#include "utility/PathUtility.h"
#include "utility/Sequences.h"
#include "utility/Stopwatch.h"
#include "utility/Text.h"

namespace ziz::Master {

using namespace Modules;

namespace {

void Report(std::string_view title, std::vector<std::string> const& lines)
{
    for (auto const& block : ChunkLog(fmt::format("{}", fmt::join(lines, "\n")), title))
        EngineConsole::Event("Master", "{}", block);
}

}

std::string GetMasterFileName(TableBase const& table, MasterKey const& key)
{
    auto name = fmt::format("{}.master", table.GetFileName());
    return key ? AESExtension::EncryptText(name, *key, true) : name;
}

/// What a worker made of one table's file, or why it couldn't.
struct MasterManager::Loaded
{
    TableBase* table;
    TableBase::Content content;
    std::string problem;
    double loadTime = 0;
    double setupTime = 0;
};

void MasterManager::OnCreate()
{
    downLoader = Make<Net::FileDownLoader>(Net::FileDownLoader::Settings{.maxParallel = 25});
    SetInstallDirectory(EnginePathUtility::PersistentDataPath());
}

void MasterManager::SetInstallDirectory(std::string const& directory)
{
    installDirectory = PathUtility::Combine(directory, "Master");
    versions = FileVersions(installDirectory);
}

std::vector<MasterInfo> MasterManager::RequireUpdateMasters(std::vector<MasterInfo> const& serverFiles) const
{
    std::vector<MasterInfo> outdated;
    for (auto const& table : tables)
    {
        auto name = GetMasterFileName(*table, cryptoKey);
        auto const* file = FirstWith(serverFiles, name, &MasterInfo::fileName);
        if (file && (versions.Get(name) != file->hash || !std::filesystem::exists(PathUtility::Combine(installDirectory, name))))
            outdated.push_back(*file);
    }
    return outdated;
}

Task<bool> MasterManager::UpdateMaster(std::string downloadUrl, std::vector<MasterInfo> files, CancelToken token, std::function<void(float)> onProgress)
{
    auto const report = [&](float part) {
        if (onProgress)
            onProgress(part);
    };
    std::map<std::string, double> times;
    auto const counting = onUpdateMaster.Subscribe([&](std::string const& file, double time) {
        times[file] = time;
        report(float(times.size()) / float(files.size()));
    });
    report(0);
    Stopwatch watch;
    CancelSource run{token, cancel.Token()};
    struct Finish { CancelSource& run; FileVersions& versions; ~Finish() { run.Cancel(), versions.Save(); } } finish{run, versions};

    FunctionFrameLimiter limiter(50);
    std::vector<Task<>> downloads;
    for (auto const& file : files)
    {
        co_await limiter.Wait(1, run.Token());
        downloads.push_back(Download(downloadUrl, file, run.Token()));
    }
    try
    {
        co_await All(std::move(downloads));
    }
    catch (std::runtime_error const& error)
    {
        onError.Send(error.what());
        co_return false;
    }
    std::vector<std::string> lines;
    for (auto const& table : tables)
        if (auto const time = times.find(GetMasterFileName(*table, cryptoKey)); time != times.end())
            lines.push_back(fmt::format("{} ({:.1f}ms)", table->GetFileName(), time->second));
    Report(fmt::format("Master Update : ({:.1f}ms)", watch.Milliseconds()), lines);
    report(1);
    co_return true;
}

Task<> MasterManager::Download(std::string downloadUrl, MasterInfo file, CancelToken token)
{
    Stopwatch const watch;
    Net::DownloadRequest request{
        .url = fmt::format("{}?v={}", PathUtility::Combine(downloadUrl, file.fileName), file.hash),
        .file = PathUtility::CombineInside(installDirectory, file.fileName),
        .size = file.size,
        .hash = file.hash};
    try
    {
        co_await downLoader->Download(std::move(request), token);
    }
    catch (std::runtime_error const& error)
    {
        auto const* table = FirstWith(tables, file.fileName, [this](auto const& one) { return GetMasterFileName(*one, cryptoKey); });
        auto const name = table ? (*table)->GetFileName() : "";
        NetworkConnection::LogFailure(fmt::format("Update master failed.\nClass : {}\nFile : {}\n", name, file.fileName), error);
        throw;
    }

    versions.Set(file.fileName, file.hash);
    onUpdateMaster.Send(file.fileName, watch.Milliseconds());
}

Task<bool> MasterManager::LoadMaster(CancelToken token)
{
    Stopwatch watch;
    CancelSource run{token, cancel.Token()};
    std::vector<Task<Loaded>> reads;
    for (auto const& table : tables)
        reads.push_back(Read(*table, run.Token()));

    std::vector<Loaded> all;
    for (auto& read : reads)
        all.push_back(co_await read);
    run.Token().ThrowIfCancelled();
    if (!CheckFiles(all) || !Install(all))
        co_return false;

    std::vector<std::string> times;
    for (auto const& [table, content, problem, loadTime, setupTime] : all)
        times.push_back(fmt::format("{} (load : {:.1f}ms, setup : {:.1f}ms)", table->GetFileName(), loadTime, setupTime));
    Report(fmt::format("Master Load : ({:.1f}ms)", watch.Milliseconds()), times);
    onLoadFinish.Send();
    co_return true;
}

Task<MasterManager::Loaded> MasterManager::Read(TableBase& table, CancelToken token)
{
    auto path = PathUtility::Combine(installDirectory, GetMasterFileName(table, cryptoKey));
    return OnWorker([&table, path, read = table.GetFileReader(), key = cryptoKey] {
        Stopwatch watch;
        Loaded loaded{&table};
        try
        {
            loaded.content = read(MappedFile(path), key);
        }
        catch (std::exception const& error)
        {
            loaded.problem = error.what();
        }
        loaded.loadTime = watch.Milliseconds();
        return loaded;
    }, token);
}

/// Removes what is damaged, unless it came with the program.
bool MasterManager::CheckFiles(std::vector<Loaded> const& all)
{
    std::string problems;
    for (auto const& loaded : all)
        if (!loaded.content)
        {
            auto name = GetMasterFileName(*loaded.table, cryptoKey);
            problems += fmt::format("\n{} ({}): {}", loaded.table->GetFileName(), name, loaded.problem);
            if (installDirectory.starts_with(EnginePathUtility::StreamingAssetsPath()))
                continue;
            std::error_code ignored;
            std::filesystem::remove(PathUtility::Combine(installDirectory, name), ignored);
            versions.Forget(name);
        }
    versions.Save();
    return problems.empty() || Fail("Load master failed." + problems);
}

bool MasterManager::Install(std::vector<Loaded>& all)
{
    for (auto& loaded : all)
        loaded.table->Install(std::move(loaded.content));

    std::string problems;
    for (auto& loaded : all)
        try
        {
            Stopwatch watch;
            loaded.table->OnSetup();
            loaded.setupTime = watch.Milliseconds();
        }
        catch (std::exception const& error)
        {
            problems += fmt::format("\n{}: {}", loaded.table->GetFileName(), error.what());
        }
    return problems.empty() || Fail("Setup master failed." + problems);
}

bool MasterManager::Fail(std::string const& problem)
{
    LogError("{}", problem);
    onError.Send(problem);
    return false;
}

}
