// Reports for the developers: what went wrong, and what led there. They are kept on this device, in "reports.txt".
#pragma once

#include "platform/Enum.h"

namespace Modules::CrashReport {

enum class Section { App, Device, User };
LABELS(Section, {Section::App, "app"}, {Section::Device, "device"}, {Section::User, "user"})
enum class Severity { Info, Warning, Error };
LABELS(Severity, {Severity::Info, "info"}, {Severity::Warning, "warning"}, {Severity::Error, "error"})

using Details = std::vector<std::pair<std::string, std::string>>;

struct Report
{
    Severity severity;
    std::string text;
    Details details;  ///< of this report alone

    void AddMetadata(Section section, std::string_view key, std::string_view value);
};

/// Main thread only.
namespace CrashReportManager {

/// Opens the file. From now on a crash is written too; before, reports are dropped.
void Initialize();

/// Looks at each report before it is written, may add to it, and keeps it back with false.
void SetFilter(std::function<bool(Report&)> filter);

/// What every later report tells: the newest value of each key.
void AddGlobalMetadata(Section section, std::string_view key, std::string_view value);

/// The last few of these are part of every report.
void Breadcrumb(std::string_view message, Details const& extraData = {});

/// No error: it also tells where it was written.
void Info(std::string_view name, std::string_view message, Details const& extraData = {});
void Notify(std::exception const& error, Details const& extraData = {}, Severity severity = Severity::Error);

}

}

namespace ziz { using namespace Modules::CrashReport; }
