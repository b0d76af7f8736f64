#include "platform/Number.h"

#include <charconv>
#include <limits>

namespace platform {

namespace {

/// Calls `use` with the value as the number that it is.
template <class Use>
auto WithNumber(Type const& type, void* value, Use use)
{
    switch (type.kind)
    {
    case Kind::Int8: return use(*static_cast<int8_t*>(value));
    case Kind::UInt8: return use(*static_cast<uint8_t*>(value));
    case Kind::Int16: return use(*static_cast<int16_t*>(value));
    case Kind::UInt16: return use(*static_cast<uint16_t*>(value));
    case Kind::Int32: return use(*static_cast<int32_t*>(value));
    case Kind::UInt32: return use(*static_cast<uint32_t*>(value));
    case Kind::Int64: return use(*static_cast<int64_t*>(value));
    case Kind::UInt64: return use(*static_cast<uint64_t*>(value));
    case Kind::Float: return use(*static_cast<float*>(value));
    case Kind::Double: return use(*static_cast<double*>(value));
    default: throw std::logic_error("only a number type holds a number");
    }
}

template <class T>
bool Parse(std::string_view text, T& number)
{
    auto const* last = text.data() + text.size();
    auto [end, error] = std::from_chars(text.data(), last, number);
    return error == std::errc() && end == last;
}

/// "3.0" and "1e3" are whole numbers too.
template <std::integral T>
bool ParseWide(double wide, T& number)
{
    constexpr double limit = double(std::numeric_limits<T>::max() / 2 + 1) * 2;
    if (wide != std::trunc(wide) || wide < double(std::numeric_limits<T>::min()) || wide >= limit)
        return false;
    number = T(wide);
    return true;
}

/// What is too small for a short float is 0, what is too big is wrong.
template <std::floating_point T>
bool ParseWide(double wide, T& number)
{
    number = 0;
    return std::abs(wide) < 1;
}

}

std::string StoreNumber(std::string_view text, Type const& type, void* value)
{
    return WithNumber(type, value, [text](auto& stored) -> std::string {
        using T = std::remove_reference_t<decltype(stored)>;
        T number = 0;
        double wide = 0;
        if (Parse(text, number) || (Parse(text, wide) && ParseWide(wide, number)))
        {
            stored = number;
            return {};
        }
        if constexpr (std::is_integral_v<T>)
            return fmt::format("a whole number from {} to {}", std::numeric_limits<T>::min(), std::numeric_limits<T>::max());
        else
            return "a number";
    });
}

void AppendNumber(std::string& to, Type const& type, void const* value)
{
    WithNumber(type, const_cast<void*>(value), [&to](auto number) {
        char digits[32];
        to.append(digits, std::to_chars(std::begin(digits), std::end(digits), number).ptr);
    });
}

}
