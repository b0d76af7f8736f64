#pragma once

#include "Common.h"

namespace Extensions::PlatformUtility {

#ifdef __ANDROID__
constexpr std::string_view Platform = "Android";
#else
constexpr std::string_view Platform = "";
#endif

/// The platform's name in analytics and in the paths of remote assets; empty on a Linux desktop.
constexpr std::string_view GetPlatformName() { return Platform; }
constexpr std::string_view GetPlatformTypeName() { return Platform; }

}
