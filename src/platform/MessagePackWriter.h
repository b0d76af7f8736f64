// Appends MessagePack values, each in its shortest form.
#pragma once

#include "platform/Bytes.h"

#include <bit>

namespace platform {

class MessagePackWriter
{
public:
    explicit MessagePackWriter(Bytes& to) : bytes(to) {}

    void Nil() { bytes.push_back(0xc0); }
    void Bool(bool value) { bytes.push_back(value ? 0xc3 : 0xc2); }
    void Integer(int64_t value);
    void Unsigned(uint64_t value);
    void Float(float value) { Put(0xca, std::bit_cast<uint32_t>(value)); }
    void Double(double value) { Put(0xcb, std::bit_cast<uint64_t>(value)); }
    void Text(std::string_view text);
    void Binary(ByteView content);
    void Extension(int8_t type, ByteView content);

    /// So many values follow; after `Map` so many pairs of key and value.
    void Array(size_t size);
    void Map(size_t size);

    /// The byte that names a form, then a number, highest byte first.
    template <std::integral T>
    void Put(uint8_t form, T number)
    {
        std::array<uint8_t, 1 + sizeof(T)> packed{form};
        for (size_t at = 0; at < sizeof(T); ++at)
            packed[sizeof(T) - at] = uint8_t(uint64_t(number) >> 8 * at);
        Append(packed);
    }

    void Append(ByteView content) { bytes.insert(bytes.end(), content.begin(), content.end()); }

private:
    void PutSize(size_t size, uint8_t form8, uint8_t form16, uint8_t form32);

    Bytes& bytes;
};

}
