// How a change runs between its start and its end.
#pragma once

#include "platform/Enum.h"

namespace platform {

ENUM(Ease, Linear,
     InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
     InQuart, OutQuart, InOutQuart, InBack, OutBack, InOutBack,
     Hold)   // the old value until the very end

/// From 0 at the start to 1 at the end.
float Eased(Ease ease, float time);

}
