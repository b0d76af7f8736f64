#include "utility/Numbers.h"

namespace Extensions {

namespace {

/// "1.50" becomes "1.5", "20.00" becomes "20".
std::string WithoutSpareDecimals(std::string text)
{
    text.erase(text.find_last_not_of('0') + 1);
    if (text.ends_with('.'))
        text.pop_back();
    return text;
}

}

std::string GroupDigits(int64_t value)
{
    auto text = std::to_string(value);
    size_t const firstGroup = value < 0 ? 4 : 3;
    for (size_t at = text.size(); at > firstGroup;)
        text.insert(at -= 3, 1, ',');
    return text;
}

std::string GetBytesReadable(int64_t byteSize)
{
    std::string_view const sign = byteSize < 0 ? "-" : "";
    uint64_t const size = byteSize < 0 ? 0 - uint64_t(byteSize) : uint64_t(byteSize);
    if (size < 1024)
        return fmt::format("{}{} B", sign, size);

    static constexpr std::array units{"KB", "MB", "GB", "TB", "PB", "EB"};
    size_t unit = 0;
    while (unit + 1 < units.size() && size >> (10 * (unit + 2)))
        ++unit;

    uint64_t const thousandths = ((size >> (10 * unit)) * 1000 + 512) / 1024;
    auto number = WithoutSpareDecimals(fmt::format("{}.{:03}", thousandths / 1000, thousandths % 1000));
    return fmt::format("{}{} {}", sign, number, units[unit]);
}

std::string Utility::GetDamageFormatText(int64_t damageValue, bool isOmit, bool useRichText, std::string_view colour, int fontSize)
{
    if (!isOmit || damageValue < 1000)
        return std::to_string(damageValue);

    struct { int64_t size; std::string_view letter; } const units[] = {{1'000'000'000, "B"}, {1'000'000, "M"}, {1'000, "K"}};
    auto const& unit = *std::ranges::find_if(units, [&](auto const& each) { return damageValue >= each.size; });

    int64_t const whole = damageValue / unit.size;
    int64_t const hundredths = damageValue / (unit.size / 100) % 100;
    auto text = std::to_string(whole);
    if (whole < 100)
        text = WithoutSpareDecimals(whole < 10 ? fmt::format("{}.{:02}", whole, hundredths) : fmt::format("{}.{}", whole, hundredths / 10));

    if (!useRichText)
        return text.append(unit.letter);
    return fmt::format("{}<size={}><color={}>{}</color></size>", text, fontSize ? fontSize : 30,
                       colour.empty() ? "#FFFFFF" : colour, unit.letter);
}

}
