#include "data/TimeLeft.h"

namespace ziz {

std::string TimeLeftText(DateTime end, DateTime now)
{
    using namespace std::chrono;
    constexpr days longest{3649};
    auto const left = end - now;
    if (end == DateTime() || left > longest)
        return {};
    if (left <= left.zero())
        return "期限切れ";
    if (left >= days(1))
        return fmt::format("あと{}日", floor<days>(left).count());
    if (left >= hours(1))
        return fmt::format("あと{}時間", floor<hours>(left).count());
    return fmt::format("あと{}分", ceil<minutes>(left).count());
}

std::string EndText(DateTime end) { return fmt::format("{:%Y年%-m月%-d日 %H:%M:%S} まで", end); }

std::string TriesToday(int left) { return fmt::format("今日 あと{}回", left); }

std::string TriesToday(int left, int limit) { return fmt::format("今日 あと{}/{}回", left, limit); }

std::string DayName(int weekday)
{
    constexpr std::string_view names[] = {"日", "月", "火", "水", "木", "金", "土"};
    return std::string(names[size_t(weekday)]);
}

}
