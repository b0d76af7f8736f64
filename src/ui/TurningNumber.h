// A number that turns up like that of a counter.
#pragma once

#include "platform/ui/Text.h"

namespace ziz {

/// A moment later than it is called.
Task<> TurnTo(Ref<Text> text, std::string number);

}
