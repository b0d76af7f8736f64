#pragma once

namespace ziz::Master {

/// Pilots and ZURs have a row for each limit-break stage. With this one they are all that they can become.
inline constexpr int LastLimitStage = 5;

}
