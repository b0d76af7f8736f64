#include "platform/Fields.h"

namespace platform {

std::vector<Field> JoinFields(FieldList base, ptrdiff_t baseOffset, FieldList own)
{
    std::vector<Field> all(base.begin(), base.end());
    for (auto& field : all)
        field.offset += uint32_t(baseOffset);
    all.insert(all.end(), own.begin(), own.end());
    return all;
}

Field const* FindField(FieldList fields, std::string_view key)
{
    auto found = std::ranges::find(fields, key, &Field::name);
    return found == fields.end() ? nullptr : &*found;
}

}
