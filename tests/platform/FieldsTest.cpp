#include "platform/Fields.h"

#include <gtest/gtest.h>

using namespace platform;

namespace {

enum class Colour : uint8_t { Red, Green };

struct Base
{
    int id = 7;
    FIELDS(Base, id)
};

struct Node : Base
{
    std::string class_;
    std::vector<Node> children;
    std::map<std::string, float> rates;
    std::shared_ptr<Node> parent;
    Colour colour{};
    FIELDS_AFTER(Base, Node, class_, children, rates, parent, colour)
};

struct Empty
{
    FIELDS(Empty)
};

}

TEST(Fields, ListTheMembersOfABaseFirstAndReachThem)
{
    std::vector<std::string_view> names;
    for (auto const& field : Node::Fields())
        names.push_back(field.name);
    EXPECT_EQ(names, (std::vector<std::string_view>{"id", "class", "children", "rates", "parent", "colour"}));
    EXPECT_TRUE(Empty::Fields().empty());

    Node node;
    auto const* children = FindField(Node::Fields(), "children");
    auto* list = reinterpret_cast<char*>(&node) + children->offset;
    children->type->list->resize(list, 2);
    auto* first = static_cast<Node*>(children->type->list->at(list, 0));
    EXPECT_EQ(first, &node.children[0]);

    auto const* id = FindField(Node::Fields(), "id");
    EXPECT_EQ(*reinterpret_cast<int*>(reinterpret_cast<char*>(first) + id->offset), 7);
    EXPECT_EQ(FindField(Node::Fields(), "colour")->type->kind, Kind::UInt8);
}
