#include "devkit/play/LogWatch.h"

#include "platform/Log.h"

#include <mutex>

namespace ziz::devkit {

struct LogWatch::Errors
{
    std::mutex mutex;
    std::vector<std::string> lines;
    std::string all;
};

LogWatch::LogWatch() : errors(std::make_shared<Errors>())
{
    AddLogListener([errors = errors](LogType type, std::string_view text) {
        std::lock_guard lock(errors->mutex);
        errors->all.append(text) += '\n';
        if (type == LogType::Error || type == LogType::Exception)
            errors->lines.emplace_back(text);
    });
}

std::optional<std::string> LogWatch::TakeSurprise()
{
    std::vector<std::string> lines;
    {
        std::lock_guard lock(errors->mutex);
        lines.swap(errors->lines);
    }
    std::optional<std::string> surprise;
    for (auto& line : lines)
    {
        auto known = std::ranges::find_if(expected, [&](auto const& one) { return line.find(one.text) != std::string::npos; });
        if (known != expected.end())
            known->hasCome = true;
        else if (!surprise)
            surprise = std::move(line);
    }
    return surprise;
}

std::optional<std::string> LogWatch::Missing()
{
    auto missing = std::ranges::find(expected, false, &Expected::hasCome);
    return missing == expected.end() ? std::nullopt : std::optional(missing->text);
}

std::string LogWatch::Text() const
{
    std::lock_guard lock(errors->mutex);
    return errors->all;
}

}
