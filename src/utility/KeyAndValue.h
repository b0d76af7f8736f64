#pragma once

#include "platform/Fields.h"

namespace Extensions {

template <class TKey, class TValue>
struct KeyAndValue
{
    TKey Key{};
    TValue Value{};

    bool operator==(KeyAndValue const&) const = default;

    FIELDS(KeyAndValue, Key, Value)
};

}
