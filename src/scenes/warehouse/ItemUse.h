#pragma once

#include "data/runtime/ItemData.h"

namespace ziz {

/// Whatever a touch on an item leads to: it is drunk, opened, put together, or told about.
Task<> UseItem(std::shared_ptr<data::rt::Item> item);

}
