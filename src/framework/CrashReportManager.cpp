#include "framework/CrashReportManager.h"

#include "platform/DateTime.h"
#include "platform/Log.h"
#include "platform/StackTrace.h"
#include "utility/EnginePathUtility.h"
#include "utility/File.h"
#include "utility/OrderedMap.h"

#include <csignal>
#include <deque>
#include <execinfo.h>
#include <fcntl.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace Modules::CrashReport::CrashReportManager {

namespace {

constexpr size_t MaxBreadcrumbs = 20;
constexpr size_t MaxFileSize = 1'000'000;
constexpr int CrashSignals[] = {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT};

int file = -1;
std::function<bool(Report&)> isWanted;
OrderedMap<std::string, std::string> metadata;
std::deque<std::string> breadcrumbs;

// Metadata and breadcrumbs as text, kept ready because a crash leaves no chance to make it.
std::string context;

/// Begins the file anew if it is long; what it held stays beside it.
void OpenFile()
{
    Path const path = EnginePathUtility::PersistentDataPath() + "/reports.txt";
    std::error_code none;
    fs::create_directories(path.parent_path(), none);
    if (auto const size = fs::file_size(path, none); !none && size > MaxFileSize)
        fs::rename(path, PreviousCopy(path), none);

    int const former = std::exchange(file, open(path.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0600));
    if (former >= 0)
        close(former);
    if (file < 0)
        LogError("\"{}\" can't be written: errors will not be reported", path.native());
}

void WriteReport(std::string_view text)
{
    if (file >= 0 && lseek(file, 0, SEEK_END) > off_t(MaxFileSize))
        OpenFile();
    if (file >= 0 && write(file, text.data(), text.size()) != ssize_t(text.size()))
        LogWarning("a report could not be written to its file");
}

std::string ToLines(Details const& details)
{
    std::string lines;
    for (auto const& [key, value] : details)
        lines += fmt::format("  {}: {}\n", key, value);
    return lines;
}

void RefreshContext()
{
    std::string text;
    for (auto const& [key, value] : metadata)
        text += fmt::format("  {}: {}\n", key, value);
    for (auto const& breadcrumb : breadcrumbs)
        text += breadcrumb;
    context = std::move(text);
}

void Send(Report report)
{
    if (!isWanted || isWanted(report))
        WriteReport(fmt::format("{} {}: {}\n{}{}\n", DateTime::Now(), ToLabelName(report.severity), report.text, ToLines(report.details), context));
}

std::string KeyIn(Section section, std::string_view key) { return fmt::format("{}.{}", ToLabelName(section), key); }

/// May only call what is safe in a signal handler.
void OnCrash(int signal)
{
    constexpr std::string_view title = "crash\n";
    void* callers[64];
    [[maybe_unused]] auto written = write(file, title.data(), title.size()) + write(file, context.data(), context.size());
    backtrace_symbols_fd(callers, backtrace(callers, int(std::size(callers))), file);
    raise(signal);
}

}

void Initialize()
{
    OpenFile();
    if (file < 0)
        return;

    void* loadsTheLibraryNow;
    backtrace(&loadsTheLibraryNow, 1);
    struct sigaction action{};
    action.sa_handler = OnCrash;
    action.sa_flags = int(SA_RESETHAND | SA_NODEFER);
    for (int signal : CrashSignals)
        sigaction(signal, &action, nullptr);
}

void SetFilter(std::function<bool(Report&)> filter) { isWanted = std::move(filter); }

void AddGlobalMetadata(Section section, std::string_view key, std::string_view value)
{
    if (key.empty())
    {
        LogError("Metadata is empty.");
        return;
    }
    metadata[KeyIn(section, key)] = value;
    RefreshContext();
}

void Breadcrumb(std::string_view message, Details const& extraData)
{
    breadcrumbs.push_back(fmt::format("  {} {}\n{}", DateTime::Now(), message, ToLines(extraData)));
    if (breadcrumbs.size() > MaxBreadcrumbs)
        breadcrumbs.pop_front();
    RefreshContext();
}

void Info(std::string_view name, std::string_view message, Details const& extraData)
{
    Send({Severity::Info, fmt::format("{}: {}\n{}", name, message, StackTrace().Text()), extraData});
}

void Notify(std::exception const& error, Details const& extraData, Severity severity)
{
    Send({severity, error.what(), extraData});
}

}

void Modules::CrashReport::Report::AddMetadata(Section section, std::string_view key, std::string_view value)
{
    details.emplace_back(CrashReportManager::KeyIn(section, key), value);
}
