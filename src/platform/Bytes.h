// Bytes, and a view of bytes that texts convert to by themselves.
#pragma once

#include "Common.h"

namespace platform {

using Bytes = std::vector<uint8_t>;

class ByteView : public std::span<uint8_t const>
{
public:
    using span::span;
    ByteView(span bytes) : span(bytes) {}

    template <std::convertible_to<std::string_view> Text>
    ByteView(Text const& text) : ByteView(std::string_view(text)) {}
    ByteView(std::string_view text) : span(reinterpret_cast<uint8_t const*>(text.data()), text.size()) {}
};

inline std::string_view AsText(ByteView bytes)
{
    return {reinterpret_cast<char const*>(bytes.data()), bytes.size()};
}

}
