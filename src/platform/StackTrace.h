// Where the program stood at some moment.
#pragma once

#include "Common.h"

namespace platform {

/// Costs next to nothing until somebody wants the text.
class StackTrace
{
public:
    /// Of the code that makes it.
    StackTrace();

    /// A line for each caller, the nearest first, as addr2line reads them.
    std::string Text() const;

private:
    std::array<void*, 48> callers;
    int count;
};

}
