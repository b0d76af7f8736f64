// When something ends and what is left of it, in the same words on every screen.
#pragma once

#include "data/system/ServerClock.h"

namespace ziz {

/// "あと3日", "あと5時間", "あと20分", and at last "期限切れ". Nothing for what has no end, or none within ten years.
std::string TimeLeftText(DateTime end, DateTime now = ServerClock::NetworkDate());

/// "2027年1月5日 10:00:00 まで"
std::string EndText(DateTime end);

/// "今日 あと3回"
std::string TriesToday(int left);
/// "今日 あと2/3回"
std::string TriesToday(int left, int limit);

/// "日" for 0, "土" for 6.
std::string DayName(int weekday);

}
