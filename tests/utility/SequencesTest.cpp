#include "utility/FixedQueue.h"
#include "utility/KeyAndValue.h"
#include "utility/OrderedMap.h"
#include "utility/Sequences.h"

#include <gtest/gtest.h>

using namespace Extensions;

namespace {

using Item = KeyAndValue<int, std::string>;
using Texts = std::vector<std::string>;

Texts Values(std::vector<Item> const& items)
{
    Texts values;
    for (auto const& item : items)
        values.push_back(item.Value);
    return values;
}

std::vector<Item> const items{{1, "a"}, {2, "b"}, {1, "c"}, {3, "d"}, {2, "e"}};

}

TEST(Sequences, KeepTheOrderOfWhatTheyPick)
{
    EXPECT_EQ(Values(DistinctBy(items, &Item::Key)), (Texts{"a", "b", "d"}));
    EXPECT_EQ(Values(Order(items, true, &Item::Key)), (Texts{"a", "c", "b", "e", "d"}));
    EXPECT_EQ(Values(Order(items, false, &Item::Key)), (Texts{"d", "b", "e", "a", "c"}));
    EXPECT_EQ(Values(RemoveAt(items, {1, 1, 7, -1, 0})), (Texts{"c", "d", "e"}));
}

TEST(Sequences, AreCutIntoChunks)
{
    std::vector<int> const seven{1, 2, 3, 4, 5, 6, 7}, six{1, 2, 3, 4, 5, 6};
    EXPECT_EQ(Chunk(seven, 3), (std::vector<std::vector<int>>{{1, 2, 3}, {4, 5, 6}, {7}}));
    EXPECT_EQ(Chunk(six, 3).size(), 2u);
    EXPECT_TRUE(Chunk(std::vector<int>(), 3).empty());
    EXPECT_THROW(Chunk(six, 0), std::invalid_argument);
}

TEST(Sequences, AreSearchedWithADefault)
{
    EXPECT_EQ(IndexOf(items, [](auto const& item) { return item.Key == 2; }), 1);
    EXPECT_EQ(IndexOf(items, [](auto const& item) { return item.Key == 9; }), -1);
    EXPECT_EQ(ElementAtOrDefault(items, 3).Value, "d");
    EXPECT_EQ(ElementAtOrDefault(items, -1, {0, "none"}).Value, "none");
    EXPECT_EQ(ElementAtOrDefault(items, 5, {0, "none"}).Value, "none");

    OrderedMap<std::string, int> lengths;
    int calls = 0;
    auto measure = [&](std::string const& key) { return ++calls, int(key.size()); };
    EXPECT_EQ(GetOrAdd(lengths, "four", measure), 4);
    EXPECT_EQ(GetOrAdd(lengths, "four", measure), 4);
    EXPECT_EQ(calls, 1);
}

TEST(FixedQueue, PushesOutItsOldestItem)
{
    FixedQueue<std::string> queue(3);
    queue.Enqueue("lost");
    queue.Dequeue();

    std::string extruded;
    auto subscription = queue.onExtruded.Subscribe([&](std::string const& item) { extruded += item; });
    for (auto const* item : {"a", "b", "c", "a", "d"})
        queue.Enqueue(item);
    EXPECT_EQ(extruded, "ab");
    EXPECT_EQ(Texts(queue.begin(), queue.end()), (Texts{"c", "a", "d"}));

    queue.Remove("a");
    EXPECT_EQ(Texts(queue.begin(), queue.end()), (Texts{"c", "d"}));
}
