// A map that is walked in the order in which its keys were added.
#pragma once

#include "Common.h"

#include <list>

namespace Extensions {

/// A reference to a value holds until its key is erased.
template <class Key, class Value>
class OrderedMap
{
    using Entries = std::list<std::pair<Key const, Value>>;
    using Lookup = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>;

public:
    using key_type = Key;
    using mapped_type = Value;
    using value_type = typename Entries::value_type;
    using iterator = typename Entries::iterator;
    using const_iterator = typename Entries::const_iterator;

    OrderedMap() = default;
    OrderedMap(OrderedMap&& other) noexcept { Swap(other); }
    OrderedMap(OrderedMap const& other) : OrderedMap(other.begin(), other.end()) {}
    OrderedMap(std::initializer_list<value_type> list) : OrderedMap(list.begin(), list.end()) {}

    template <std::input_iterator Iterator>
    OrderedMap(Iterator first, Iterator last)
    {
        for (; first != last; ++first)
            try_emplace(first->first, first->second);
    }

    OrderedMap& operator=(OrderedMap other) noexcept
    {
        Swap(other);
        return *this;
    }

    iterator begin() { return entries.begin(); }
    iterator end() { return entries.end(); }
    const_iterator begin() const { return entries.begin(); }
    const_iterator end() const { return entries.end(); }
    size_t size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }

    bool contains(Lookup const& key) const { return index.contains(key); }

    iterator find(Lookup const& key)
    {
        auto found = index.find(key);
        return found == index.end() ? end() : found->second;
    }

    const_iterator find(Lookup const& key) const { return const_cast<OrderedMap*>(this)->find(key); }

    Value& at(Lookup const& key) { return index.at(key)->second; }
    Value const& at(Lookup const& key) const { return index.at(key)->second; }
    Value& operator[](Key const& key) { return try_emplace(key).first->second; }

    /// Does nothing if the key is there.
    template <class... Arguments>
    std::pair<iterator, bool> try_emplace(Key const& key, Arguments&&... arguments)
    {
        if (auto found = find(key); found != end())
            return {found, false};

        auto added = entries.emplace(end(), std::piecewise_construct, std::forward_as_tuple(key),
                                     std::forward_as_tuple(std::forward<Arguments>(arguments)...));
        index.emplace(added->first, added);
        return {added, true};
    }

    iterator erase(iterator entry)
    {
        index.erase(entry->first);
        return entries.erase(entry);
    }

    bool erase(Lookup const& key)
    {
        auto found = find(key);
        if (found == end())
            return false;
        erase(found);
        return true;
    }

    void clear()
    {
        index.clear();
        entries.clear();
    }

    bool operator==(OrderedMap const& other) const { return entries == other.entries; }

private:
    void Swap(OrderedMap& other)
    {
        entries.swap(other.entries);
        index.swap(other.index);
    }

    Entries entries;
    std::unordered_map<Lookup, iterator> index;
};

}
