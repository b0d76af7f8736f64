// Types by the names that people write, and records that are made of them while the program runs.
#pragma once

#include "platform/Type.h"

#include <any>

namespace Extensions {

struct KnownType
{
    Type const* type;
    std::any (*makeDefault)();
};

/// "int", "float?", "string[]" or "DateTime"; null for what isn't known.
KnownType const* FindType(std::string_view written);

/// Whether there may be no value.
bool IsNullable(Type const& type);

/// GeneratedRecord({{"id", "int"}, {"names", "string[]"}}); a copy is another record of the same type.
class GeneratedRecord
{
public:
    /// Throws if one of the types isn't known.
    explicit GeneratedRecord(std::vector<std::pair<std::string, std::string>> const& properties);

    std::vector<std::string> GetProperties() const;

    /// To read or to write; null if it has no such member of this type.
    template <class Value>
    Value* Find(std::string_view name)
    {
        auto found = std::ranges::find(members, name, &Member::first);
        return found == members.end() ? nullptr : std::any_cast<Value>(&found->second);
    }

private:
    using Member = std::pair<std::string, std::any>;

    std::vector<Member> members;
};

}
