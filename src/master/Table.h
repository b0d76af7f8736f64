// A master table: the read-only rows of one file, in the file's order, with an index by key.
#pragma once

#include "master/KeyedTable.h"
#include "platform/Fields.h"

#include <ranges>

namespace ziz::Master {

/// The row, or one of defaults where a table lacks the row that another names.
template <class Record>
Record const& OrDefault(Record const* row)
{
    static Record const none{};
    return row ? *row : none;
}

/// Derived gives `static constexpr std::string_view FileName`; `static Key KeyOf(Record const&)` where the key is not
/// the record's `id`; and `static void Prepare(std::vector<Record>&)` where rows must be put right before they are used.
template <class Derived, class KeyType, class RecordType>
class Table : public KeyedTable<KeyType>
{
public:
    using Key = KeyType;
    using Record = RecordType;
    using Rows = std::vector<Record const*>;

    static Derived& Instance()
    {
        if (!instance)
            throw std::logic_error(fmt::format("{} not created.", Derived::FileName));
        return static_cast<Derived&>(*instance);
    }

    static bool IsExist() { return instance != nullptr; }

    static Record const* GetRecord(Key const& key)
    {
        return static_cast<Record const*>(Instance().Find(key));
    }

    static Record const* GetById(Key const& id) { return GetRecord(id); }

    /// All rows in the file's order.
    static Rows const& GetAllRecords() { return Instance().rows; }

    /// The rows with this number, in the file's order. Found at once, however many rows there are.
    static Rows Where(int Record::*member, int value)
    {
        Rows found;
        for (auto const* row : Instance().FindGroup(OffsetOf(member), value))
            found.push_back(static_cast<Record const*>(row));
        return found;
    }

    /// The same without a list of its own: for what is asked thousands of times.
    static auto Group(int Record::*member, int value)
    {
        return Instance().FindGroup(OffsetOf(member), value)
            | std::views::transform([](void const* row) { return static_cast<Record const*>(row); });
    }

    /// The rows whose member has this value, in the file's order.
    template <class Member, class Value>
    static Rows Where(Member Record::*member, Value const& value)
    {
        return Where([&](Record const& row) { return row.*member == value; });
    }

    template <std::predicate<RecordType const&> Test>
    static Rows Where(Test test)
    {
        Rows found;
        for (auto const* row : GetAllRecords())
            if (test(*row))
                found.push_back(row);
        return found;
    }

    /// The first such row in the file's order, or null.
    template <class Member, class Value>
    static Record const* First(Member Record::*member, Value const& value)
    {
        return First([&](Record const& row) { return row.*member == value; });
    }

    template <std::predicate<RecordType const&> Test>
    static Record const* First(Test test)
    {
        auto const& rows = GetAllRecords();
        auto found = std::ranges::find_if(rows, [&](auto const* row) { return test(*row); });
        return found == rows.end() ? nullptr : *found;
    }

    static Key KeyOf(Record const& record) { return record.id; }
    static void Prepare(std::vector<Record>&) {}

    void SetRecords(std::vector<Record> records) { this->Install(this->Adopt(new List(std::move(records)))); }

    /// Adds a row behind the others. Throws if there is one with its key.
    void SetRecord(Record record)
    {
        List records;
        for (auto const* row : rows)
            records.push_back(*row);
        records.push_back(std::move(record));
        SetRecords(std::move(records));
    }

    void Install(TableBase::Content content) override
    {
        KeyedTable<Key>::Install(std::move(content));
        rows.clear();
        for (size_t row = 0; row < this->GetCount(); ++row)
            rows.push_back(static_cast<Record const*>(this->GetRow(row)));
    }

protected:
    Table() : KeyedTable<Key>(kind)
    {
        if (!instance)
            instance = this;
    }

    ~Table() override
    {
        if (instance == this)
            instance = nullptr;
    }

private:
    using List = std::vector<Record>;

    static ptrdiff_t OffsetOf(int Record::*member)
    {
        static Record const record{};
        return reinterpret_cast<char const*>(&(record.*member)) - reinterpret_cast<char const*>(&record);
    }

    inline static constexpr RowKind<Key> kind{
        .fileName = Derived::FileName,
        .list = TypeOf<List>,
        .create = []() -> void* { return new List; },
        .destroy = [](void* list) { delete static_cast<List*>(list); },
        .prepare = [](void* list) { Derived::Prepare(*static_cast<List*>(list)); },
        .keyOf = [](void const* row) { return Derived::KeyOf(*static_cast<Record const*>(row)); }};

    inline static Table* instance = nullptr;

    Rows rows;
};

}
