// Records of one kind, in the server's order. What the game adds itself stands at the end.
#pragma once

#include "data/user/Record.h"

namespace data::user {

/// A record replaces the one with the same `key`. Where that is the id, a record without one gets the next.
template <class RecordType, auto key = &RecordType::id>
class RecordTable
{
public:
    using Record = RecordType;
    using Pointer = std::shared_ptr<Record>;
    using Key = std::remove_cvref_t<decltype(std::declval<Record>().*key)>;

    Records<Record> data;

    /// Takes a reply's records in place of all present ones.
    void Take(Records<Record> records)
    {
        std::erase(records, nullptr);
        data = std::move(records);
    }

    Pointer getById(int64_t id) const { return First(&Record::id, id); }

    /// By the table's key; null if there is none, like the other look-ups.
    Pointer Get(Key const& value) const { return First(key, value); }

    template <class Member, class Value>
    Pointer First(Member Record::*member, Value const& value) const
    {
        return First([&](Record const& record) { return record.*member == value; });
    }

    template <std::predicate<RecordType const&> Test>
    Pointer First(Test test) const
    {
        auto found = std::ranges::find_if(data, [&](auto const& record) { return test(*record); });
        return found == data.end() ? nullptr : *found;
    }

    template <class Member, class Value>
    Records<Record> Where(Member Record::*member, Value const& value) const
    {
        return Where([&](Record const& record) { return record.*member == value; });
    }

    template <std::predicate<RecordType const&> Test>
    Records<Record> Where(Test test) const
    {
        Records<Record> found;
        std::ranges::copy_if(data, std::back_inserter(found), [&](auto const& record) { return test(*record); });
        return found;
    }

    void apend(Pointer record)
    {
        if (!record)
            return;
        if constexpr (isKeptById)
            if (record->id == 0)
                record->id = NextId();

        auto known = std::ranges::find_if(data, [&](auto const& other) { return other.get()->*key == record.get()->*key; });
        if (known != data.end())
            *known = std::move(record);
        else
            data.push_back(std::move(record));
    }

    /// The record with this key, or a new one that has nothing else.
    Pointer GetOrAdd(Key const& value)
    {
        if (auto known = Get(value))
            return known;
        auto added = std::make_shared<Record>();
        added.get()->*key = value;
        data.push_back(added);
        return added;
    }

    void remove(std::span<int64_t const> ids)
    {
        std::erase_if(data, [&](auto const& record) { return std::ranges::find(ids, record->id) != ids.end(); });
    }

private:
    static constexpr bool isKeptById = [] {
        if constexpr (std::is_same_v<Key, int64_t>)
            return key == &Record::id;
        else
            return false;
    }();

    int64_t NextId() const
    {
        int64_t last = 0;
        for (auto const& record : data)
            if (record->id < std::numeric_limits<int64_t>::max())
                last = std::max(last, record->id);
        return last + 1;
    }

    FIELDS(RecordTable, data)
};

}
