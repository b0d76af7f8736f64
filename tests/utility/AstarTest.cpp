#include "utility/Astar.h"

#include "platform/Scheduler.h"

#include <gtest/gtest.h>

using namespace Extensions;
using namespace Extensions::astar;

namespace {

struct AstarTest : testing::Test
{
    AstarTest()
    {
        for (auto [name, place] : {std::pair{"S", 0.0f}, {"A", 1.0f}, {"T", 2.0f}, {"B", 9.0f}, {"alone", 20.0f}})
        {
            auto& object = graph.AddChild(name);
            object.transform.localPosition.x = place;
            object.Add<Node>();
        }
        graph.AddChild("no point");
    }

    void Link(char const* from, char const* to) { graph.Find(from)->Get<Node>()->linkNodes.push_back(graph.Find(to)->Get<Node>()); }

    Astar& Search()
    {
        auto& search = graph.Add<Astar>();
        tree->Wake();
        return search;
    }

    static std::string Names(std::vector<Node*> const& way)
    {
        std::string names;
        for (auto* node : way)
            names += node->Object().name;
        return names;
    }

    Own<SceneTree> tree = Make<SceneTree>("test");
    SceneObject& graph = tree->Add("graph");
};

}

TEST_F(AstarTest, FindsWaysInBothDirections)
{
    Link("S", "B");
    Link("S", "A");
    Link("A", "T");
    Link("B", "T");
    auto& search = Search();
    EXPECT_EQ(Names(search.Process(search.Find("S"), search.Find("T"))), "SAT");
    EXPECT_EQ(Names(search.Process(search.Find("T"), search.Find("S"))), "TAS");
    EXPECT_EQ(Names(search.Process(search.Find("S"), search.Find("S"))), "S");
    EXPECT_TRUE(search.Process(search.Find("S"), search.Find("alone")).empty());
    EXPECT_THROW(search.Process(search.Find("S"), search.Find("nowhere")), std::invalid_argument);

    EXPECT_EQ(search.Find(glm::vec3(0.5f, 0, 0)), search.GetNode(0));
    EXPECT_EQ(search.Find(glm::vec3(7, 5, 0)), search.Find("B"));
}

TEST_F(AstarTest, EndsAsSoonAsTheTargetIsSeen)
{
    Link("S", "A");
    Link("A", "T");
    Link("S", "T");
    auto& search = Search();
    EXPECT_EQ(Names(search.Process(search.Find("S"), search.Find("T"))), "ST");
}
