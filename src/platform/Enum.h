// ENUM(Type, first, second = 5, …) declares an enumeration whose values know their names.
// LABELS(Type, {Type::first, "1st"}, …) gives its values texts for others.
// Players' records and saved files hold values as numbers, content files as names: new values come at the end, and names stay.
#pragma once

#include "platform/ForEach.h"

namespace platform {

template <class Enum>
struct EnumName
{
    Enum value;
    std::string_view name;
};

/// Reads the value of "second = 5" where an expression must stand.
template <class Enum>
struct Enumerator
{
    Enum value;
    constexpr explicit Enumerator(Enum value) : value(value) {}
    constexpr Enumerator operator=(auto) const { return *this; }
    constexpr operator Enum() const { return value; }
};

/// The name of a value; empty if it has none.
template <class Enum> requires requires(Enum value) { NamesOf(value); }
constexpr std::string_view ToString(Enum value)
{
    for (auto const& each : NamesOf(value))
        if (each.value == value)
            return each.name;
    return {};
}

template <class Enum>
constexpr Enum FindByName(std::string_view name, Enum defaultValue = {})
{
    for (auto const& each : NamesOf(defaultValue))
        if (each.name == name)
            return each.value;
    return defaultValue;
}

/// What a value is called elsewhere. It may have several such texts, by number.
template <class Enum>
struct EnumLabel
{
    Enum value;
    std::string_view text;
    int number = 0;
};

/// The text that LABELS gives a value; empty if it gives none.
template <class Enum> requires requires(Enum value) { LabelsOf(value); }
constexpr std::string_view ToLabelName(Enum value, int number = 0)
{
    for (auto const& each : LabelsOf(value))
        if (each.value == value && each.number == number)
            return each.text;
    return {};
}

/// Whether two sets of flags have at least one in common.
template <class Enum>
constexpr bool HasFlag(Enum flags, Enum anyOf)
{
    return (uint64_t(flags) & uint64_t(anyOf)) != 0;
}

}

#define ENUM_ENTRY(Type_, member) \
    {(::platform::Enumerator<Type_>)Type_::member, ::std::string_view(#member).substr(0, ::std::string_view(#member).find_first_of(" ="))},

#define ENUM(Type_, ...) \
    enum class Type_ { __VA_ARGS__ }; \
    constexpr auto NamesOf(Type_) \
    { \
        return ::std::to_array<::platform::EnumName<Type_>>({FOR_EACH(ENUM_ENTRY, Type_, __VA_ARGS__)}); \
    }

#define LABELS(Type_, ...) \
    constexpr auto LabelsOf(Type_) { return ::std::to_array<::platform::EnumLabel<Type_>>({__VA_ARGS__}); }
