#include "utility/OrderedMap.h"

#include "platform/Fields.h"

#include <gtest/gtest.h>

using namespace Extensions;

namespace {

using Numbers = OrderedMap<std::string, int>;

struct Tree
{
    OrderedMap<std::string, Tree> children;
    FIELDS(Tree, children)
};

std::string Keys(Numbers const& map)
{
    std::string keys;
    for (auto const& [key, value] : map)
        keys += key;
    return keys;
}

}

TEST(OrderedMap, KeepsTheOrderInWhichKeysCame)
{
    Numbers map{{"c", 1}, {"a", 2}, {"b", 3}, {"a", 4}};
    int& first = map["c"];
    map.erase("a");
    map["a"] = 5;
    for (int i = 0; i < 100; ++i)
        map[std::to_string(i)] = i;

    EXPECT_EQ(Keys(map).substr(0, 5), "cba01");
    EXPECT_EQ(&first, &map.at("c"));
    EXPECT_EQ(map.find("x"), map.end());
    EXPECT_THROW(map.at("x"), std::out_of_range);
}

TEST(OrderedMap, CopiesAndMovesWithoutSharing)
{
    Numbers map{{"first", 1}, {"a key too long to be stored in place", 2}};
    auto copy = map;
    map.clear();
    EXPECT_TRUE(copy.contains("a key too long to be stored in place"));

    map = std::move(copy);
    copy = Numbers{{"z", 0}};
    map["last"] = 3;
    EXPECT_EQ(map, (Numbers{{"first", 1}, {"a key too long to be stored in place", 2}, {"last", 3}}));
}

TEST(OrderedMap, IsAMapForWhoeverReadsFields)
{
    Tree tree;
    auto const& children = *FindField(Tree::Fields(), "children");
    ASSERT_EQ(children.type->kind, Kind::Map);

    std::string const key = "leaf";
    auto* leaf = children.type->map->insert(&tree.children, &key);
    EXPECT_EQ(leaf, &tree.children.at("leaf"));
}
