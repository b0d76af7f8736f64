// A master table: the read-only rows of one file, in the file's order, with an index by key.
#pragma once

#include "platform/Fields.h"

#include <deque>
#include <mutex>

namespace ziz::Master {

/// The row, or one of defaults where a table lacks the row that another names.
template <class Record>
Record const& OrDefault(Record const* row)
{
    static Record const none{};
    return row ? *row : none;
}

/// What the master manager needs of a table without knowing its records.
class TableBase
{
public:
    virtual ~TableBase() = default;

    virtual std::string_view GetFileName() const = 0;
    virtual Type const& GetRecordType() const = 0;
    virtual size_t GetCount() const = 0;
    virtual void const* GetRow(size_t index) const = 0;

    /// Replaces the rows by those of `list`, a std::vector<Record>. Two rows with one key are an error.
    virtual void TakeRecords(void* list) = 0;
    virtual std::shared_ptr<void> NewList() const = 0;

    /// Builds what is derived from the rows. Runs when every table is loaded, so it may read the others.
    virtual void OnSetup() {}
    /// Drops what OnSetup built.
    virtual void Refresh() {}
};

/// Derived gives `static constexpr std::string_view FileName`; `static Key KeyOf(Record const&)` where the key is not
/// the record's `id`; and `static void Prepare(std::vector<Record>&)` where rows must be put right before they are used.
template <class Derived, class KeyType, class RecordType>
class Table : public TableBase
{
public:
    using Key = KeyType;
    using Record = RecordType;
    using Rows = std::vector<Record const*>;

    static Derived& Instance()
    {
        if (!instance)
            throw std::logic_error(fmt::format("{} not created.", Derived::FileName));
        return *instance;
    }

    static bool IsExist() { return instance != nullptr; }

    static Record const* GetRecord(Key const& key)
    {
        auto const& index = Instance().index;
        auto found = index.find(key);
        return found == index.end() ? nullptr : found->second;
    }

    static Record const* GetById(Key const& id) { return GetRecord(id); }

    /// All rows in the file's order.
    static Rows const& GetAllRecords() { return Instance().rows; }

    /// The rows with this number, in the file's order. Found at once, however many rows there are.
    static Rows Where(int Record::*member, int value)
    {
        auto const& groups = Instance().GroupsBy(member);
        auto found = groups.find(value);
        return found == groups.end() ? Rows() : found->second;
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

    void SetRecords(std::vector<Record> records)
    {
        if constexpr (requires { Derived::Prepare(records); })
            Derived::Prepare(records);

        // Whoever still shows a replaced row goes on reading it until the next return to the title.
        retired.push_back(std::exchange(block, std::make_unique<std::vector<Record>>(std::move(records))));
        rows.clear();
        index.clear();
        groupings.clear();
        for (auto const& record : *block)
        {
            auto key = Derived::KeyOf(record);
            if (!index.emplace(key, &record).second)
                throw std::runtime_error(fmt::format("Master record error!\nRecords same key already exists.\n\n Master : {}\nKey : {}\n",
                                                     Derived::FileName, KeyText(key)));
            rows.push_back(&record);
        }
    }

    void DropRetired() { retired.clear(); }

    std::string_view GetFileName() const override { return Derived::FileName; }
    Type const& GetRecordType() const override { return TypeOf<Record>; }
    size_t GetCount() const override { return rows.size(); }
    void const* GetRow(size_t row) const override { return rows[row]; }
    void TakeRecords(void* list) override { SetRecords(std::move(*static_cast<std::vector<Record>*>(list))); }
    std::shared_ptr<void> NewList() const override { return std::make_shared<std::vector<Record>>(); }

protected:
    Table()
    {
        if (!instance)
            instance = static_cast<Derived*>(this);
    }

    ~Table() override
    {
        if (instance == this)
            instance = nullptr;
    }

private:
    struct KeyHash
    {
        template <class T>
        size_t operator()(T const& key) const { return std::hash<T>()(key); }
        size_t operator()(std::pair<int, int> key) const { return std::hash<int64_t>()(int64_t(key.first) << 32 | uint32_t(key.second)); }
    };

    using Groups = std::unordered_map<int, Rows>;

    /// Made at the first look-up by this member, on whatever thread.
    Groups const& GroupsBy(int Record::*member)
    {
        std::lock_guard lock(groupingsLock);
        for (auto const& [by, groups] : groupings)
            if (by == member)
                return groups;

        auto& groups = groupings.emplace_back(member, Groups()).second;
        for (auto const* row : rows)
            groups[row->*member].push_back(row);
        return groups;
    }

    static std::string KeyText(std::string const& key) { return key; }
    static std::string KeyText(int key) { return std::to_string(key); }
    static std::string KeyText(std::pair<int, int> key) { return fmt::format("({}, {})", key.first, key.second); }

    inline static Derived* instance = nullptr;

    std::unique_ptr<std::vector<Record>> block;
    std::vector<std::unique_ptr<std::vector<Record>>> retired;
    Rows rows;
    std::unordered_map<Key, Record const*, KeyHash> index;
    std::deque<std::pair<int Record::*, Groups>> groupings;
    std::mutex groupingsLock;
};

}
