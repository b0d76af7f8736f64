#include "master/KeyedTable.h"

#include "master/TextRows.h"
#include "platform/MessagePack.h"
#include "platform/MessagePackWriter.h"

namespace ziz::Master {

namespace {

std::string KeyText(std::string const& key) { return key; }
std::string KeyText(int key) { return std::to_string(key); }
std::string KeyText(std::pair<int, int> key) { return fmt::format("({}, {})", key.first, key.second); }

/// A table file is a map with this one key.
constexpr std::string_view RecordsKey = "records";

ByteView FindRecords(ByteView file)
{
    MessagePackReader reader(file);
    for (size_t left = reader.TakeNil() ? 0 : reader.Map(); left > 0 && !reader.TakeText(RecordsKey); --left)
        reader.Skip(), reader.Skip();
    if (!reader.IsArray())
        throw std::runtime_error("the file holds no records");
    return reader.Rest();
}

/// Before there is room for them: rows take memory, however little a damaged file says of them.
void CheckCount(Type const& list, ByteView records, ByteView file)
{
    constexpr size_t mostPerByte = 255;
    if (MessagePackReader(records).Array() * list.element->size > file.size() * mostPerByte)
        throw std::runtime_error("the file is too short for its number of records");
}

}

template <class Key>
void KeyedTable<Key>::Loaded::MakeIndex()
{
    kind.prepare(records);
    count = kind.list.list->size(records);
    first = count ? static_cast<char const*>(kind.list.list->at(records, 0)) : nullptr;
    index.reserve(count);
    for (size_t row = 0; row < count; ++row)
        index.emplace_back(kind.keyOf(Row(row)), Row(row));
    if (!std::ranges::is_sorted(index, {}, &Entry::first))
        std::ranges::sort(index, {}, &Entry::first);

    auto twice = std::ranges::adjacent_find(index, {}, &Entry::first);
    if (twice != index.end())
        throw std::runtime_error(fmt::format("Master record error!\nRecords same key already exists.\n\n Master : {}\nKey : {}\n",
                                             kind.fileName, KeyText(twice->first)));
}

template <class Key>
std::string KeyedTable<Key>::GetKeyText(size_t row) const
{
    return KeyText(kind.keyOf(loaded->Row(row)));
}

template <class Key>
TableBase::Content KeyedTable<Key>::ReadText(std::string_view text, std::string_view fileName) const
{
    auto content = std::make_shared<Loaded>(kind, kind.create());
    ReadTextRows(text, fileName, kind.list, content->records);
    content->MakeIndex();
    return content;
}

template <class Key>
TableBase::Content KeyedTable<Key>::Adopt(void* list) const
{
    auto content = std::make_shared<Loaded>(kind, list);
    content->MakeIndex();
    return content;
}

template <class Key>
void KeyedTable<Key>::Install(Content content)
{
    Refresh();
    Replace(std::exchange(loaded, std::static_pointer_cast<Loaded>(std::move(content))));
}

template <class Key>
TableBase::FileReader KeyedTable<Key>::GetFileReader() const
{
    return [&kind = kind](ByteView file, MasterKey const& key) {
        auto plain = DecompressMessagePack(key ? ByteView(AESExtension::Decrypt(file, *key)) : file);
        auto content = std::make_shared<Loaded>(kind, kind.create());
        auto const records = FindRecords(plain);
        CheckCount(kind.list, records, file);
        ReadMessagePack(kind.list, content->records, records);
        content->MakeIndex();
        return content;
    };
}

template <class Key>
Bytes KeyedTable<Key>::WriteFile(MasterKey const& key) const
{
    Bytes plain;
    MessagePackWriter writer(plain);
    writer.Map(1);
    writer.Text(RecordsKey);
    WriteMessagePack(kind.list, loaded->records, plain);
    auto packed = CompressMessagePack(plain);
    return key ? AESExtension::Encrypt(packed, *key) : packed;
}

template <class Key>
void const* KeyedTable<Key>::Find(Key const& key) const
{
    auto const& index = loaded->index;
    auto found = std::ranges::lower_bound(index, key, {}, &Loaded::Entry::first);
    return found == index.end() || found->first != key ? nullptr : found->second;
}

template <class Key>
std::vector<void const*> const& KeyedTable<Key>::FindGroup(ptrdiff_t offset, int value) const
{
    static std::vector<void const*> const none;
    auto const& groups = loaded->GroupsBy(offset);
    auto found = groups.find(value);
    return found == groups.end() ? none : found->second;
}

template <class Key>
KeyedTable<Key>::Loaded::Groups const& KeyedTable<Key>::Loaded::GroupsBy(ptrdiff_t offset)
{
    std::lock_guard lock(groupingsLock);
    for (auto const& [by, groups] : groupings)
        if (by == offset)
            return groups;

    auto& groups = groupings.emplace_back(offset, Groups()).second;
    for (size_t row = 0; row < count; ++row)
        groups[*reinterpret_cast<int const*>(Row(row) + offset)].push_back(Row(row));
    return groups;
}

template class KeyedTable<int>;
template class KeyedTable<std::string>;
template class KeyedTable<std::pair<int, int>>;

}
