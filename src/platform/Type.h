// What the program knows at run time about a member's type: enough to read, write, copy and print it.
#pragma once

#include "platform/DateTime.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <glm/gtc/quaternion.hpp>

namespace platform {

struct Type;
struct RefOps;

enum class Kind : uint8_t
{
    Bool, Int8, UInt8, Int16, UInt16, Int32, UInt32, Int64, UInt64, Float, Double,
    Text,      ///< std::string
    DateTime,
    Vector,    ///< glm vectors and quaternions: `count` floats
    Record,    ///< a struct with FIELDS
    List,      ///< std::vector
    Optional,  ///< std::optional or std::shared_ptr: a value or none
    Map,       ///< a map with text or integer keys
    Ref,       ///< a reference to a scene object or component
    Asset,     ///< a picture or the like, loaded from a file and shared by all who use it
};

struct Field
{
    std::string_view name;
    uint32_t offset;
    Type const* type;
};

using FieldList = std::span<Field const>;

struct ListOps
{
    size_t (*size)(void const* list);
    void* (*at)(void* list, size_t index);
    void (*resize)(void* list, size_t size);
    void (*reserve)(void* list, size_t size);
};

struct OptionalOps
{
    void* (*get)(void* optional);      ///< null if there is no value
    void* (*create)(void* optional);   ///< a fresh value in place of the old one
    void (*reset)(void* optional);
};

struct MapOps
{
    size_t (*size)(void const* map);
    void (*clear)(void* map);
    void* (*insert)(void* map, void const* key);
    void (*each)(void* map, void* context, void (*visit)(void* context, void const* key, void* value));
};

struct ValueName
{
    int64_t value;
    std::string_view name;
};

struct AssetOps
{
    void (*load)(void* asset, std::filesystem::path const& file);
    void (*reset)(void* asset);
};

struct Type
{
    Kind kind;
    bool isEnum = false;
    uint8_t count = 0;
    uint32_t size = 0;
    Type const* element = nullptr;
    Type const* key = nullptr;
    FieldList (*fields)() = nullptr;
    ListOps const* list = nullptr;
    OptionalOps const* optional = nullptr;
    MapOps const* map = nullptr;
    RefOps const* ref = nullptr;
    std::span<ValueName const> names = {};  ///< of an enumeration made with ENUM
    AssetOps const* asset = nullptr;
    void (*assign)(void* to, void const* from) = nullptr;
};

template <class T>
struct TypeMaker;

/// The description of T, made at compile time.
template <class T>
inline constexpr Type TypeOf = TypeMaker<T>::Make();

template <class T>
void AssignValue(void* to, void const* from)
{
    *static_cast<T*>(to) = *static_cast<T const*>(from);
}

template <class T>
concept HasFields = requires { { T::Fields() } -> std::convertible_to<FieldList>; };

template <class T>
constexpr Type PlainType(Kind kind, uint8_t count = 0)
{
    return {.kind = kind, .isEnum = std::is_enum_v<T>, .count = count, .size = sizeof(T), .assign = &AssignValue<T>};
}

template <class T>
constexpr Kind NumberKind()
{
    if constexpr (std::is_same_v<T, bool>) return Kind::Bool;
    else if constexpr (std::is_same_v<T, float>) return Kind::Float;
    else if constexpr (std::is_same_v<T, double>) return Kind::Double;
    else if constexpr (sizeof(T) == 1) return std::is_signed_v<T> ? Kind::Int8 : Kind::UInt8;
    else if constexpr (sizeof(T) == 2) return std::is_signed_v<T> ? Kind::Int16 : Kind::UInt16;
    else if constexpr (sizeof(T) == 4) return std::is_signed_v<T> ? Kind::Int32 : Kind::UInt32;
    else return std::is_signed_v<T> ? Kind::Int64 : Kind::UInt64;
}

template <class T> requires std::is_arithmetic_v<T>
struct TypeMaker<T> { static constexpr Type Make() { return PlainType<T>(NumberKind<T>()); } };

template <class T> requires std::is_enum_v<T>
struct TypeMaker<T>
{
    static constexpr auto names = [] {
        if constexpr (requires { NamesOf(T()); })
        {
            std::array<ValueName, NamesOf(T()).size()> names{};
            std::ranges::transform(NamesOf(T()), names.begin(), [](auto each) { return ValueName{int64_t(each.value), each.name}; });
            return names;
        }
        else
            return std::array<ValueName, 0>();
    }();

    static constexpr Type Make()
    {
        Type type = PlainType<T>(NumberKind<std::underlying_type_t<T>>());
        type.names = names;
        return type;
    }
};

template <> struct TypeMaker<std::string> { static constexpr Type Make() { return PlainType<std::string>(Kind::Text); } };
template <> struct TypeMaker<DateTime> { static constexpr Type Make() { return PlainType<DateTime>(Kind::DateTime); } };
template <> struct TypeMaker<glm::vec2> { static constexpr Type Make() { return PlainType<glm::vec2>(Kind::Vector, 2); } };
template <> struct TypeMaker<glm::vec3> { static constexpr Type Make() { return PlainType<glm::vec3>(Kind::Vector, 3); } };
template <> struct TypeMaker<glm::vec4> { static constexpr Type Make() { return PlainType<glm::vec4>(Kind::Vector, 4); } };
template <> struct TypeMaker<glm::quat> { static constexpr Type Make() { return PlainType<glm::quat>(Kind::Vector, 4); } };

template <HasFields T>
struct TypeMaker<T>
{
    static constexpr Type Make()
    {
        Type type{.kind = Kind::Record, .size = sizeof(T), .fields = &T::template Fields<T>};
        if constexpr (std::is_copy_assignable_v<T>)
            type.assign = &AssignValue<T>;
        return type;
    }
};

template <class E>
struct TypeMaker<std::vector<E>>
{
    static_assert(!std::is_same_v<E, bool>, "use std::vector<uint8_t> for a list of flags");
    using List = std::vector<E>;

    static constexpr ListOps ops{
        [](void const* list) { return static_cast<List const*>(list)->size(); },
        [](void* list, size_t index) -> void* { return &(*static_cast<List*>(list))[index]; },
        [](void* list, size_t size) { static_cast<List*>(list)->resize(size); },
        [](void* list, size_t size) { static_cast<List*>(list)->reserve(size); }};

    static constexpr Type Make()
    {
        return {.kind = Kind::List, .size = sizeof(List), .element = &TypeOf<E>, .list = &ops, .assign = &AssignValue<List>};
    }
};

template <class E>
struct TypeMaker<std::optional<E>>
{
    using Optional = std::optional<E>;

    static constexpr OptionalOps ops{
        [](void* optional) -> void* { auto& value = *static_cast<Optional*>(optional); return value ? &*value : nullptr; },
        [](void* optional) -> void* { return &static_cast<Optional*>(optional)->emplace(); },
        [](void* optional) { static_cast<Optional*>(optional)->reset(); }};

    static constexpr Type Make()
    {
        return {.kind = Kind::Optional, .size = sizeof(Optional), .element = &TypeOf<E>, .optional = &ops, .assign = &AssignValue<Optional>};
    }
};

template <class E>
struct TypeMaker<std::shared_ptr<E>>
{
    using Pointer = std::shared_ptr<E>;
    using Value = std::remove_const_t<E>;

    static constexpr OptionalOps ops{
        [](void* pointer) -> void* { return const_cast<Value*>(static_cast<Pointer*>(pointer)->get()); },
        [](void* pointer) -> void* { auto value = std::make_shared<Value>(); *static_cast<Pointer*>(pointer) = value; return value.get(); },
        [](void* pointer) { static_cast<Pointer*>(pointer)->reset(); }};

    static constexpr Type Make()
    {
        return {.kind = Kind::Optional, .size = sizeof(Pointer), .element = &TypeOf<Value>, .optional = &ops, .assign = &AssignValue<Pointer>};
    }
};

template <class E>
concept LoadsFromFile = requires(std::filesystem::path const& file) { { E::Load(file) } -> std::convertible_to<std::shared_ptr<E>>; };

template <LoadsFromFile E>
struct TypeMaker<std::shared_ptr<E>>
{
    using Pointer = std::shared_ptr<E>;

    static constexpr AssetOps ops{
        [](void* asset, std::filesystem::path const& file) { *static_cast<Pointer*>(asset) = E::Load(file); },
        [](void* asset) { static_cast<Pointer*>(asset)->reset(); }};

    static constexpr Type Make() { return {.kind = Kind::Asset, .size = sizeof(Pointer), .asset = &ops, .assign = &AssignValue<Pointer>}; }
};

template <class M>
concept MapLike = requires(M map, typename M::key_type const& key) {
    typename M::mapped_type;
    map[key];
    map.clear();
};

template <MapLike M>
struct TypeMaker<M>
{
    using Key = typename M::key_type;

    static constexpr MapOps ops{
        [](void const* map) { return static_cast<M const*>(map)->size(); },
        [](void* map) { static_cast<M*>(map)->clear(); },
        [](void* map, void const* key) -> void* { return &(*static_cast<M*>(map))[*static_cast<Key const*>(key)]; },
        [](void* map, void* context, void (*visit)(void*, void const*, void*)) {
            for (auto& [key, value] : *static_cast<M*>(map))
                visit(context, &key, &value);
        }};

    static constexpr Type Make()
    {
        return {.kind = Kind::Map, .size = sizeof(M), .element = &TypeOf<typename M::mapped_type>, .key = &TypeOf<Key>,
                .map = &ops, .assign = &AssignValue<M>};
    }
};

}
