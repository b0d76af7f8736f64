// All of a master table that does not depend on the type of its records, so that it is compiled once and not for each.
#pragma once

#include "master/TableBase.h"

#include <deque>
#include <mutex>

namespace ziz::Master {

/// What the rows of one table are.
template <class Key>
struct RowKind
{
    std::string_view fileName;
    Type const& list;  ///< of a std::vector of them
    void* (*create)();
    void (*destroy)(void* list);
    void (*prepare)(void* list);
    Key (*keyOf)(void const* row);
};

template <class Key>
class KeyedTable : public TableBase
{
public:
    std::string_view GetFileName() const override { return kind.fileName; }
    Type const& GetRecordType() const override { return *kind.list.element; }
    size_t GetCount() const override { return loaded->count; }
    void const* GetRow(size_t row) const override { return loaded->Row(row); }
    std::string GetKeyText(size_t row) const override;

    Content ReadText(std::string_view text, std::string_view fileName) const override;
    void Install(Content content) override;
    FileReader GetFileReader() const override;
    Bytes WriteFile(MasterKey const& key) const override;

protected:
    explicit KeyedTable(RowKind<Key> const& kind) : kind(kind), loaded(std::make_shared<Loaded>(kind, kind.create())) {}
    ~KeyedTable() override { Replace(std::move(loaded)); }

    /// Takes over a std::vector of rows.
    Content Adopt(void* list) const;

    void const* Find(Key const& key) const;

    /// The rows with this number at this place in them, in the file's order.
    std::vector<void const*> const& FindGroup(ptrdiff_t offset, int value) const;

private:
    /// The rows of one file with what finds them.
    struct Loaded
    {
        Loaded(RowKind<Key> const& kind, void* records) : kind(kind), records(records) {}
        Loaded(Loaded const&) = delete;
        ~Loaded() { kind.destroy(records); }

        using Entry = std::pair<Key, void const*>;

        char const* Row(size_t row) const { return first + row * kind.list.element->size; }
        void MakeIndex();

        using Groups = std::unordered_map<int, std::vector<void const*>>;
        /// Made at the first look-up, on whatever thread.
        Groups const& GroupsBy(ptrdiff_t offset);

        RowKind<Key> const& kind;
        void* records;  ///< a std::vector
        char const* first = nullptr;
        size_t count = 0;
        std::vector<Entry> index;  ///< sorted by key
        std::deque<std::pair<ptrdiff_t, Groups>> groupings;
        std::mutex groupingsLock;
    };

    RowKind<Key> const& kind;
    std::shared_ptr<Loaded> loaded;
};

extern template class KeyedTable<int>;
extern template class KeyedTable<std::string>;
extern template class KeyedTable<std::pair<int, int>>;

}
