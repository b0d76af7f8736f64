#pragma once

#include "platform/Enum.h"

namespace ziz {

ENUM(Difficulty, Easy, Normal, Hard, VeryHard, Hell)

}
