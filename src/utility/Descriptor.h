#pragma once

#include "Common.h"

#include <unistd.h>

namespace Extensions {

/// An open file of the system; closed at the end.
class Descriptor
{
public:
    explicit Descriptor(int number) : number(number) {}
    Descriptor(Descriptor&& other) noexcept : number(std::exchange(other.number, -1)) {}
    ~Descriptor()
    {
        if (number >= 0)
            close(number);
    }
    operator int() const { return number; }

private:
    int number;
};

}
