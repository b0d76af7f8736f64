// Numbers as text, the same whatever the machine's language.
#pragma once

#include "platform/Type.h"

namespace platform {

/// Stores the number that `text` spells in a value of a number type. Returns what was expected if it is
/// none or does not fit; empty if all is well.
std::string StoreNumber(std::string_view text, Type const& type, void* value);

/// The shortest text that reads back as the same number.
void AppendNumber(std::string& to, Type const& type, void const* value);

}
