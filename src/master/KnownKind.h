#pragma once

#include "platform/Enum.h"

namespace ziz::Master {

/// For `Prepare`: a number in a file that no name stands for becomes `otherwise`.
template <class Enum>
void PutRight(Enum& value, Enum otherwise = {})
{
    if (ToString(value).empty())
        value = otherwise;
}

}
