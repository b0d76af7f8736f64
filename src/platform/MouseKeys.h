// Mouse buttons that no finger stands for. They are told as keys.
#pragma once

#include "platform/Input.h"

namespace platform {

constexpr auto RightMouseButton = Key(0xff);

}
