// Files that are made from others must not be made from themselves.
#pragma once

#include "Common.h"

namespace platform {

/// Stands for a file while it is read, and throws if that file is being read already.
class Nesting
{
public:
    explicit Nesting(std::string file);
    Nesting(Nesting const&) = delete;
    ~Nesting();
};

}
