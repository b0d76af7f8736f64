// Members of an object by name, and the names of types, for what is written in texts rather than in code.
#pragma once

#include "platform/Fields.h"

namespace Extensions {

/// "int", "DateTime?", "List<string>", "Dictionary<int, List<float>>"
std::string GetFormattedName(Type const& type);

namespace Reflection {

/// Throws if `record` has no such member or it is of another type than `wanted`.
void* FindMember(Type const& record, void* object, std::string_view name, Type const& wanted);

/// The member itself, to read or to write: GetField<int>(record, "id") = 5
template <class Value, HasFields Record>
Value& GetField(Record& record, std::string_view name)
{
    return *static_cast<Value*>(FindMember(TypeOf<Record>, &record, name, TypeOf<Value>));
}

template <class Value, HasFields Record>
Value const& GetField(Record const& record, std::string_view name)
{
    return GetField<Value>(const_cast<Record&>(record), name);
}

}

}
