// Takes MessagePack data apart, value by value. It trusts nothing that the data says.
#pragma once

#include "platform/Bytes.h"

#include <bit>

namespace platform {

struct MessagePackError : std::runtime_error
{
    using runtime_error::runtime_error;
};

class MessagePackReader
{
public:
    struct Extension
    {
        int8_t type;
        ByteView content;
    };

    explicit MessagePackReader(ByteView data) : start(data.data()), at(start), end(start + data.size()) {}

    ByteView Rest() const { return {at, end}; }
    size_t BytesLeft() const { return size_t(end - at); }

    /// The next value if it is of that kind; otherwise it stays.
    bool TakeNil();
    bool TakeText(std::string_view text);
    std::optional<Extension> TakeExtension();

    bool IsText() const { return IsNext(0xa0, 0xbf) || IsNext(0xd9, 0xdb); }
    bool IsArray() const { return IsNext(0x90, 0x9f) || IsNext(0xdc, 0xdd); }
    bool IsBinary() const { return IsNext(0xc4, 0xc6); }

    /// The next value, which must be of that kind and fit. Texts and bytes point into the data.
    bool Bool();
    template <std::integral T> T Integer();
    template <std::floating_point T> T Float();
    std::string_view Text();
    ByteView Binary();
    size_t Array();
    size_t Map();

    /// The next value with all that it holds.
    void Skip();

    [[noreturn]] void Fail(std::string_view problem) const;

private:
    bool IsNext(uint8_t first, uint8_t last) const { return at < end && *at >= first && *at <= last; }
    uint8_t Form() { return *Take(1); }

    uint8_t const* Take(size_t size)
    {
        if (size > BytesLeft())
            Fail("the data ends too early");
        return std::exchange(at, at + size);
    }

    template <std::integral T>
    T Number()
    {
        T number;
        std::memcpy(&number, Take(sizeof(T)), sizeof(T));
        if constexpr (sizeof(T) == 2) return T(__builtin_bswap16(uint16_t(number)));
        else if constexpr (sizeof(T) == 4) return T(__builtin_bswap32(uint32_t(number)));
        else if constexpr (sizeof(T) == 8) return T(__builtin_bswap64(uint64_t(number)));
        else return number;
    }

    template <std::integral T, std::integral From>
    T Fit(From number) const
    {
        if (!std::in_range<T>(number))
            Fail("the number is out of range");
        return T(number);
    }

    size_t Count(size_t count, size_t bytesEach);
    uint64_t SkipOne();

    uint8_t const* start;
    uint8_t const* at;
    uint8_t const* end;
};

template <std::integral T>
T MessagePackReader::Integer()
{
    uint8_t form = Form();
    if (form <= 0x7f) return Fit<T>(form);
    if (form >= 0xe0) return Fit<T>(int8_t(form));
    switch (form)
    {
    case 0xcc: return Fit<T>(Number<uint8_t>());
    case 0xcd: return Fit<T>(Number<uint16_t>());
    case 0xce: return Fit<T>(Number<uint32_t>());
    case 0xcf: return Fit<T>(Number<uint64_t>());
    case 0xd0: return Fit<T>(Number<int8_t>());
    case 0xd1: return Fit<T>(Number<int16_t>());
    case 0xd2: return Fit<T>(Number<int32_t>());
    case 0xd3: return Fit<T>(Number<int64_t>());
    }
    Fail("a whole number was expected");
}

/// Whole numbers are taken as well.
template <std::floating_point T>
T MessagePackReader::Float()
{
    if (IsNext(0xca, 0xca))
        return ++at, T(std::bit_cast<float>(Number<uint32_t>()));
    if (IsNext(0xcb, 0xcb))
        return ++at, T(std::bit_cast<double>(Number<uint64_t>()));
    return IsNext(0xcf, 0xcf) ? T(Integer<uint64_t>()) : T(Integer<int64_t>());
}

}
