#include "platform/Frame.h"
#include "platform/world/Navigation.h"
#include "platform/world/NavigationAgent.h"

#include <gtest/gtest.h>

using namespace platform;
using glm::vec3;

namespace {

struct NavigationTest : testing::Test
{
    NavigationTest()
    {
        tree->Wake();
        tree->Add("Field").Add<NavigationField>().radius = 100;
        auto& rock = tree->Add("Rock");
        rock.transform.localPosition = {0, 0, 30};
        rock.Add<NavigationObstacle>().radius = 10;
    }

    NavigationAgent& Add(vec3 position)
    {
        auto& object = tree->Add("Agent");
        object.transform.localPosition = position;
        auto& agent = object.Add<NavigationAgent>();
        agent.radius = 2;
        return agent;
    }

    Own<SceneTree> tree = Make<SceneTree>("Test");
};

}

TEST_F(NavigationTest, AWayLeadsAroundWhatStandsInIt)
{
    vec3 const goal(1, 0, 60);
    EXPECT_FALSE(Navigation::IsClear({}, goal));
    auto const path = Navigation::FindPath({}, goal);
    EXPECT_EQ(path.back(), goal);
    for (size_t i = 1; i < path.size(); ++i)
        EXPECT_TRUE(Navigation::IsClear(path[i - 1], path[i])) << "to bend " << i;

    EXPECT_NEAR(Navigation::FindPath({}, {0, 0, 200}).back().z, 100, 0.1f) << "the field ends before";
    EXPECT_FALSE(Navigation::Project({0, 0, 30})) << "in the rock";
    EXPECT_NEAR(Navigation::Project({0, 0, 22}, 10)->z, 20, 0.1f) << "beside it";
}

TEST_F(NavigationTest, WhoHasTheHigherNumberMakesWay)
{
    auto &first = Add({50, 0, 0}), &second = Add({51, 0, 0});
    first.priority = 10;
    GetFrame().Run(1 / 60.0);
    EXPECT_EQ(first.NextPosition(), vec3(50, 0, 0));
    EXPECT_NEAR(second.NextPosition().x, 54, 0.01f);
}
