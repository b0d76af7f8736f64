#include "server/Changes.h"

namespace server {

namespace {

bool IsEqual(Type const& type, void const* a, void const* b);

bool HasEqualElements(Type const& type, void* a, void* b)
{
    auto const size = type.list->size(a);
    if (size != type.list->size(b))
        return false;
    for (size_t i = 0; i < size; ++i)
        if (!IsEqual(*type.element, type.list->at(a, i), type.list->at(b, i)))
            return false;
    return true;
}

/// Of the kinds that records of players have.
bool IsEqual(Type const& type, void const* a, void const* b)
{
    switch (type.kind)
    {
    case Kind::Text: return *static_cast<std::string const*>(a) == *static_cast<std::string const*>(b);
    case Kind::List: return HasEqualElements(type, const_cast<void*>(a), const_cast<void*>(b));
    case Kind::Record:
        return std::ranges::all_of(type.fields(), [&](Field const& field) {
            return IsEqual(*field.type, static_cast<char const*>(a) + field.offset, static_cast<char const*>(b) + field.offset);
        });
    default: return std::memcmp(a, b, type.size) == 0;
    }
}

/// Adds the records of a list that weren't there before as they are now. What both lists have is in the same order.
void AddNew(Type const& list, void* before, void* after, void* changes)
{
    auto const recordAt = [&](void* records, size_t index) { return list.element->optional->get(list.list->at(records, index)); };
    auto const& record = *list.element->element;
    size_t const known = list.list->size(before);
    for (size_t old = 0, index = 0; index < list.list->size(after); ++index)
    {
        size_t same = old;
        while (same < known && !IsEqual(record, recordAt(before, same), recordAt(after, index)))
            ++same;
        if (same < known)
        {
            old = same + 1;
            continue;
        }
        size_t const count = list.list->size(changes);
        list.list->resize(changes, count + 1);
        list.element->assign(list.list->at(changes, count), list.list->at(after, index));
    }
}

/// Where a player has what replies tell under this name: the records of a table, or a single one.
Field StoredAs(Field const& change)
{
    auto const* stored = FindField(PlayerData::Fields(), change.name);
    if (stored && stored->type == change.type->element)
        return *stored;
    if (stored && change.type->list)
        if (auto const& records = stored->type->fields().front(); records.type == change.type)
            return {change.name, stored->offset + records.offset, records.type};
    throw std::logic_error(fmt::format("players have no such {}", change.name));
}

void* In(PlayerData const& player, Field const& field)
{
    return const_cast<char*>(reinterpret_cast<char const*>(&player)) + field.offset;
}

}

void FindChanges(PlayerData const& before, PlayerData const& after, ChangedRecords& changes)
{
    for (auto const& change : ChangedRecords::Fields())
    {
        auto const stored = StoredAs(change);
        auto *const old = In(before, stored), *const now = In(after, stored);
        void* const told = reinterpret_cast<char*>(&changes) + change.offset;
        if (change.type->list)
            AddNew(*change.type, old, now, told);
        else if (!IsEqual(*stored.type, old, now))
            stored.type->assign(change.type->optional->create(told), now);
    }
}

}
