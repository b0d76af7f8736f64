#include "utility/Reflection.h"

namespace Extensions {

std::string GetFormattedName(Type const& type)
{
    switch (type.kind)
    {
    case Kind::Bool: return "bool";
    case Kind::Int8: return "sbyte";
    case Kind::UInt8: return "byte";
    case Kind::Int16: return "short";
    case Kind::UInt16: return "ushort";
    case Kind::Int32: return "int";
    case Kind::UInt32: return "uint";
    case Kind::Int64: return "long";
    case Kind::UInt64: return "ulong";
    case Kind::Float: return "float";
    case Kind::Double: return "double";
    case Kind::Text: return "string";
    case Kind::DateTime: return "DateTime";
    case Kind::Vector: return fmt::format("Vector{}", type.count);
    case Kind::Record: return "record";
    case Kind::Ref: return "reference";
    case Kind::Asset: return "asset";
    case Kind::Optional: return GetFormattedName(*type.element) + "?";
    case Kind::List: return fmt::format("List<{}>", GetFormattedName(*type.element));
    case Kind::Map: return fmt::format("Dictionary<{}, {}>", GetFormattedName(*type.key), GetFormattedName(*type.element));
    }
    return "unknown";
}

void* Reflection::FindMember(Type const& record, void* object, std::string_view name, Type const& wanted)
{
    auto const* field = FindField(record.fields(), name);
    if (!field)
        throw std::invalid_argument(fmt::format("there is no member \"{}\"", name));
    if (field->type != &wanted)
        throw std::invalid_argument(fmt::format("the member \"{}\" is of type {}, not {}", name,
                                                GetFormattedName(*field->type), GetFormattedName(wanted)));
    return static_cast<char*>(object) + field->offset;
}

}
