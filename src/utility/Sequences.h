// What std::ranges lacks for lists. The source stays as it is; the result is a list of its own.
#pragma once

#include "Common.h"

#include <ranges>
#include <unordered_set>

namespace Extensions {

template <class Range>
using ListOf = std::vector<std::ranges::range_value_t<Range>>;

/// The first element of each key.
template <std::ranges::input_range Range, class Key = std::identity>
ListOf<Range> DistinctBy(Range const& source, Key key = {})
{
    std::unordered_set<std::decay_t<std::invoke_result_t<Key&, std::ranges::range_reference_t<Range const>>>> seen;
    ListOf<Range> found;
    for (auto const& element : source)
        if (seen.insert(std::invoke(key, element)).second)
            found.push_back(element);
    return found;
}

/// The first element whose member has this value, or null.
template <std::ranges::input_range Range, class Value, class Member>
auto* FirstWith(Range& source, Value const& value, Member member)
{
    auto found = std::ranges::find(source, value, member);
    return found == std::ranges::end(source) ? nullptr : &*found;
}

/// Where the first element lies that passes the test.
template <std::ranges::input_range Range, class Test>
int IndexOf(Range const& source, Test test, int defaultValue = -1)
{
    int index = 0;
    for (auto const& element : source)
    {
        if (std::invoke(test, element))
            return index;
        ++index;
    }
    return defaultValue;
}

template <std::ranges::random_access_range Range>
std::ranges::range_value_t<Range> ElementAtOrDefault(Range const& source, int64_t index, std::ranges::range_value_t<Range> defaultValue = {})
{
    return index >= 0 && index < int64_t(std::ranges::size(source)) ? source[size_t(index)] : std::move(defaultValue);
}

/// Lists of `chunkSize` elements; only the last may be shorter.
template <std::ranges::input_range Range>
std::vector<ListOf<Range>> Chunk(Range const& source, int chunkSize)
{
    if (chunkSize < 1)
        throw std::invalid_argument("Chunk size must be greater than 0.");

    std::vector<ListOf<Range>> chunks;
    for (auto const& element : source)
    {
        if (chunks.empty() || chunks.back().size() == size_t(chunkSize))
            chunks.emplace_back();
        chunks.back().push_back(element);
    }
    return chunks;
}

/// All but the elements at these places. A place that does not exist counts for nothing.
template <std::ranges::input_range Range>
ListOf<Range> RemoveAt(Range const& source, std::vector<int> const& places)
{
    ListOf<Range> kept;
    int place = 0;
    for (auto const& element : source)
        if (std::ranges::find(places, place++) == places.end())
            kept.push_back(element);
    return kept;
}

/// Elements with equal keys keep their order, both ascending and descending.
template <std::ranges::input_range Range, class Key = std::identity>
ListOf<Range> Order(Range const& source, bool ascending, Key key = {})
{
    ListOf<Range> ordered(std::ranges::begin(source), std::ranges::end(source));
    if (ascending)
        std::ranges::stable_sort(ordered, std::ranges::less(), key);
    else
        std::ranges::stable_sort(ordered, std::ranges::greater(), key);
    return ordered;
}

/// The value of a key, which `make(key)` gives if it is new.
template <class Map, class Make>
typename Map::mapped_type& GetOrAdd(Map& map, typename Map::key_type const& key, Make make)
{
    auto found = map.find(key);
    return found != map.end() ? found->second : map.try_emplace(key, make(key)).first->second;
}

}
