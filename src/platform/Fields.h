// FIELDS(Type, first, second, …) as the last line of a class lists its members for everything that reads,
// writes, copies or lays out objects by name. A key is the member's name without a trailing underscore.
// FIELDS_AFTER(Base, Type, …) puts the members of a base class first.
// The list is a template so that only those who use it pay for compiling it.
#pragma once

#include "platform/ForEach.h"
#include "platform/Type.h"

namespace platform {

constexpr std::string_view FieldKey(std::string_view member)
{
    return member.ends_with('_') ? member.substr(0, member.size() - 1) : member;
}

std::vector<Field> JoinFields(FieldList base, ptrdiff_t baseOffset, FieldList own);

/// The field with this key; null if there is none.
Field const* FindField(FieldList fields, std::string_view key);

template <class Derived, class Base>
ptrdiff_t BaseOffset()
{
    auto* derived = reinterpret_cast<Derived*>(alignof(std::max_align_t) * 64);
    return reinterpret_cast<char*>(static_cast<Base*>(derived)) - reinterpret_cast<char*>(derived);
}

}

#define FIELD_ENTRY(Type_, member) \
    {::platform::FieldKey(#member), uint32_t(offsetof(Type_, member)), &::platform::TypeOf<decltype(Type_::member)>},

// The first entry only keeps the table of a type without fields from being empty.
#define FIELDS_TABLE(Type_, ...) \
    static constexpr ::platform::Field table[] = {{}, FOR_EACH(FIELD_ENTRY, Type_, __VA_ARGS__)}; \
    constexpr ::platform::FieldList own = ::platform::FieldList(table).subspan(1);

#define FIELDS(Type_, ...) \
public: \
    template <class Self_ = Type_> \
    static ::platform::FieldList Fields() \
    { \
        FIELDS_TABLE(Self_, __VA_ARGS__) \
        return own; \
    }

#define FIELDS_AFTER(Base_, Type_, ...) \
public: \
    template <class Self_ = Type_> \
    static ::platform::FieldList Fields() \
    { \
        FIELDS_TABLE(Self_, __VA_ARGS__) \
        static std::vector<::platform::Field> const all = \
            ::platform::JoinFields(Base_::Fields(), ::platform::BaseOffset<Type_, Base_>(), own); \
        return all; \
    }
