// Precompiled for every target: what nearly all files include, and which namespace sees which.
#pragma once

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <coroutine>
#include <cstdint>
#include <cstring>
#include <exception>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <variant>
#include <vector>

#include <fmt/format.h>

namespace platform {}
namespace Extensions { using namespace platform; }
namespace Modules { using namespace platform; using namespace Extensions; }
namespace ziz { using namespace platform; using namespace Extensions; }
