#include "platform/StackTrace.h"

#include <execinfo.h>

namespace platform {

StackTrace::StackTrace() : count(backtrace(callers.data(), int(callers.size()))) {}

std::string StackTrace::Text() const
{
    std::unique_ptr<char*, decltype(&free)> const lines(backtrace_symbols(callers.data(), count), &free);
    std::string text;
    for (int i = 1; lines && i < count; ++i)  // 0 is the constructor
        text += fmt::format("{}\n", lines.get()[i]);
    return text;
}

}
