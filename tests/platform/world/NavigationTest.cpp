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
        agent.speed = 20;
        agent.acceleration = 200;
        agent.radius = 2;
        return agent;
    }

    Own<SceneTree> tree = Make<SceneTree>("Test");
};

/// How near it comes to the rock until it has arrived; none if it never does.
std::optional<float> WalkTo(NavigationAgent& agent, vec3 destination)
{
    agent.SetDestination(destination);
    float nearest = HUGE_VALF;
    for (int frame = 0; frame < 600 && agent.HasPath(); ++frame)
    {
        GetFrame().Run(1 / 60.0);
        nearest = std::min(nearest, glm::distance(agent.Object().transform.Position(), vec3(0, 0, 30)));
    }
    return agent.HasPath() ? std::nullopt : std::optional(nearest);
}

}

TEST_F(NavigationTest, AgentsWalkAroundWhatStandsInTheWay)
{
    auto& agent = Add({});
    auto const nearest = WalkTo(agent, {1, 0, 60});
    ASSERT_TRUE(nearest) << "it arrives";
    EXPECT_GE(*nearest, 9.9f);
    EXPECT_NEAR(glm::distance(agent.Object().transform.Position(), vec3(1, 0, 60)), 0, 0.1f);

    agent.SetDestination({0, 0, 200});
    EXPECT_FALSE(agent.IsPathComplete()) << "the field ends before";
    EXPECT_FALSE(Navigation::Project({0, 0, 30}));
    EXPECT_TRUE(agent.Warp({0, 0, 22})) << "beside the rock";
    EXPECT_NEAR(agent.Object().transform.Position().z, 20, 0.1f);
}

TEST_F(NavigationTest, WhoHasTheHigherNumberMakesWay)
{
    auto &first = Add({50, 0, 0}), &second = Add({51, 0, 0});
    first.priority = 10;
    GetFrame().Run(1 / 60.0);
    EXPECT_EQ(first.Object().transform.Position(), vec3(50, 0, 0));
    EXPECT_NEAR(second.Object().transform.Position().x, 54, 0.01f);
}
