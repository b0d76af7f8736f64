// Reports for the developers: what went wrong, and what led there. They are kept on this device, in "reports.txt".
#pragma once

#include "Common.h"

namespace Modules::CrashReport {

enum class Section { App, Device, User };
enum class Severity { Info, Warning, Error };

using Details = std::vector<std::pair<std::string, std::string>>;

/// Main thread only.
namespace CrashReportManager {

/// Opens the file. From now on a crash is written too; before, reports are dropped.
void Initialize();

/// What every later report tells: the newest value of each key.
void AddGlobalMetadata(Section section, std::string_view key, std::string_view value);

/// The last few of these are part of every report.
void Breadcrumb(std::string_view message, Details const& extraData = {});

void Info(std::string_view name, std::string_view message, Details const& extraData = {});
void Notify(std::exception const& error, Details const& extraData = {}, Severity severity = Severity::Error);

}

}

namespace ziz { using namespace Modules::CrashReport; }
