#include "utility/KnownTypes.h"

#include "utility/Reflection.h"
#include "utility/Text.h"

namespace Extensions {

namespace {

template <class T>
constexpr KnownType known{&TypeOf<T>, [] { return std::any(T()); }};

template <class... T>
constexpr auto WithListsOf()
{
    return std::array{known<bool>, known<std::optional<bool>>, known<T>..., known<std::optional<T>>..., known<std::vector<T>>...};
}

constexpr auto types = WithListsOf<int8_t, uint8_t, int16_t, uint16_t, int32_t, uint32_t, int64_t, uint64_t, float, double, std::string, DateTime>();

}

KnownType const* FindType(std::string_view written)
{
    std::string name(Trim(written));
    while (name.ends_with("??"))
        name.pop_back();
    if (name.ends_with("[]"))
        name = fmt::format("List<{}>", name.substr(0, name.size() - 2));
    auto const found = std::ranges::find(types, name, [](KnownType const& each) { return GetFormattedName(*each.type); });
    return found == types.end() ? nullptr : &*found;
}

bool IsNullable(Type const& type)
{
    return type.kind == Kind::Optional || type.kind == Kind::Ref || type.kind == Kind::Asset;
}

GeneratedRecord::GeneratedRecord(std::vector<std::pair<std::string, std::string>> const& properties)
{
    for (auto const& [name, typeName] : properties)
    {
        auto const* type = FindType(typeName);
        if (!type)
            throw std::invalid_argument(fmt::format("there is no type \"{}\"", typeName));
        members.emplace_back(name, type->makeDefault());
    }
}

std::vector<std::string> GeneratedRecord::GetProperties() const
{
    std::vector<std::string> names;
    for (auto const& [name, value] : members)
        names.push_back(name);
    return names;
}

}
