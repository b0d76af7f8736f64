// Times the phases of a transition for the log.
#pragma once

#include "utility/Stopwatch.h"

namespace Modules::Scene {

class TimeDiagnostics
{
public:
    enum Measure { Load, Prepare, Leave, Total, Append, MeasureCount };

    void Begin(Measure type) { begun[type].emplace(); }

    void Finish(Measure type)
    {
        if (auto const watch = std::exchange(begun[type], std::nullopt))
            result[type] = watch->Milliseconds();
    }

    /// Milliseconds.
    std::optional<double> GetTime(Measure type) const { return result[type]; }

    std::string BuildDetailText() const
    {
        static constexpr std::string_view line = "--------------------------------------\n";
        static constexpr std::pair<Measure, std::string_view> rows[] = {{Leave, "Leave    : "}, {Load, "Load      : "}, {Prepare, "Prepare : "}};

        std::string text(line);
        for (auto const& [type, label] : rows)
            if (result[type])
                text += fmt::format("{}{:.2f}ms\n", label, *result[type]);
        return text.append(line);
    }

private:
    std::array<std::optional<Stopwatch>, MeasureCount> begun;
    std::array<std::optional<double>, MeasureCount> result;
};

}
