#pragma once

#include "platform/Enum.h"

namespace data::rt {

ENUM(ResultStatus, Win, Lose, Retreat)

}
