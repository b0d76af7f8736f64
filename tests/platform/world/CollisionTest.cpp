#include "platform/Frame.h"
#include "platform/world/Collider.h"
#include "platform/world/Laser.h"

#include <glm/gtc/matrix_transform.hpp>
#include <gtest/gtest.h>

using namespace platform;
using glm::vec3;

namespace {

glm::mat4 At(vec3 position, float turn = 0)
{
    return glm::rotate(glm::translate(glm::mat4(1), position), glm::radians(turn), vec3(0, 1, 0));
}

/// Counts who comes and goes.
class Visitors : public Component
{
public:
    std::string log;

private:
    void OnTriggerEnter(SceneObject& other) override { log += "+" + other.name; }
    void OnTriggerExit(SceneObject& other) override { log += "-" + other.name; }
};

}

TEST(Region, TouchesWhatReachesIntoIt)
{
    auto const ball = Region::Sphere(2), tower = Region::Capsule(1, 12, {0, 6, 0}), crate = Region::Box({2, 2, 2});
    struct { char const* what; Region region; glm::mat4 place; Region other; glm::mat4 otherPlace; bool touches; } const cases[] = {
        {"balls apart", ball, At({}), ball, At({4.1f, 0, 0}), false},
        {"balls that overlap", ball, At({}), ball, At({3.9f, 0, 0}), true},
        {"ball above a tower", ball, At({0, 14.1f, 0}), tower, At({}), false},
        {"ball on a tower", ball, At({0, 13.9f, 0}), tower, At({}), true},
        {"turned box's corner", crate, At({2.3f, 0, 0}, 45), crate, At({}), true},
        {"straight box beside it", crate, At({2.3f, 0, 0}), crate, At({}), false},
        {"circle", Region::Circle(10), At({}), ball, At({0, 1, 11.9f}), true},
        {"beside the circle", Region::Circle(10), At({}), ball, At({8.6f, 1, 8.6f}), false},
        {"below the circle", Region::Circle(10), At({0, 5, 0}), ball, At({0, 2.9f, 0}), false},
        {"in the fan", Region::Fan(10, 0, 90), At({}), crate, At({5, 1, 5}), true},
        {"behind the fan", Region::Fan(10, 0, 90), At({}), crate, At({-3, 1, -3}), false},
        {"in the turned fan", Region::Fan(10, 0, 90), At({}, 180), crate, At({-3, 1, -3}), true},
        {"in a wide fan", Region::Fan(10, -150, 150), At({}), ball, At({5, 1, -5}), true},
        {"in its dent", Region::Fan(10, -150, 150), At({}), ball, At({0, 1, -9}), false},
        {"ahead", Region::Rectangle(4, 20), At({}, 90), ball, At({21.9f, 1, 0}), true},
        {"too far behind", Region::Rectangle(4, 20), At({}, 90), ball, At({-2.1f, 1, 0}), false},
        {"behind, centred", Region::Rectangle(4, 20, true), At({}, 90), ball, At({-2.1f, 1, 0}), true},
        {"a large one around it", Region::Circle(100), At({}), crate, At({1, 1, 1}), true}};

    for (auto const& [what, region, place, other, otherPlace, touches] : cases)
    {
        EXPECT_EQ(AreTouching(region, place, other, otherPlace), touches) << what;
        EXPECT_EQ(AreTouching(other, otherPlace, region, place), touches) << what << ", the other way round";
    }
}

class ColliderTest : public testing::Test
{
protected:
    ColliderTest() { tree->Wake(); }

    Collider& Add(std::string name, vec3 position, Region const& region, std::string tag = {})
    {
        auto& object = tree->Add(std::move(name));
        object.tag = std::move(tag);
        object.transform.localPosition = position;
        auto& collider = object.Add<Collider>();
        collider.region = region;
        return collider;
    }

    static std::string Names(std::vector<SceneObject*> const& objects)
    {
        std::string names;
        for (auto const* object : objects)
            names += object->name;
        return names;
    }

    Own<SceneTree> tree = Make<SceneTree>("Test");
};

TEST_F(ColliderTest, AreFoundNearestFirst)
{
    Add("A", {0, 0, 9}, Region::Sphere(2), "Enemy");
    Add("B", {0, 0, 4}, Region::Sphere(1), "Enemy");
    Add("C", {0, 0, 2}, Region::Sphere(1), "Player");
    auto& ground = Add("G", {}, Region::Box({900, 2, 900}, {0, -1, 0}));
    ground.Object().layer = LayerNumber("ground");

    EXPECT_EQ(Names(FindTouched(Region::Circle(8), At({0, 1, 0}), {.tag = "Enemy"})), "BA");
    tree->Roots()[1]->transform.localPosition = {0, 0, 40};
    EXPECT_EQ(Names(FindTouched(Region::Circle(8), At({0, 1, 0}))), "CA") << "it asks where things are now";

    auto const tap = CastRay({0, 30, -30}, {0, -1, 1}, 500, {.layers = {"ground"}});
    ASSERT_TRUE(tap);
    EXPECT_NEAR(tap->point.z, 0, 0.01f);
    EXPECT_EQ(CastRay({0, 0, -30}, {0, 0, 1}, 500)->object->name, "C");
    EXPECT_FALSE(CastRay({0, 0, -30}, {0, 0, 1}, 20));
}

TEST_F(ColliderTest, ALaserReachesTheFirstThingBeforeItsHand)
{
    auto& line = tree->Add("Hand").AddChild("Line");
    line.Add<Laser>().range = 30;
    GetFrame().Run(0.01);
    EXPECT_NEAR(line.transform.localScale.z, 29.85f, 0.001f);

    Add("A", {0, 0, 12}, Region::Sphere(2));
    GetFrame().Run(0.01);
    EXPECT_NEAR(line.transform.localScale.z, 9.85f, 0.01f);

    Add("B", {0, 0, 0}, Region::Sphere(2));
    GetFrame().Run(0.01);
    EXPECT_EQ(line.transform.localScale.z, 0);
    EXPECT_EQ(line.transform.Forward(), glm::vec3(0, 0, 1)) << "a hand within something has a way, too";
}

TEST_F(ColliderTest, TriggersTellWhoComesAndGoes)
{
    auto& trigger = Add("T", {}, Region::Sphere(5));
    trigger.isTrigger = true;
    trigger.targetTag = "Enemy";
    auto& visitors = trigger.Object().Add<Visitors>();
    auto& enemy = Add("E", {0, 0, 20}, Region::Sphere(1), "Enemy");
    Add("P", {}, Region::Sphere(1), "Player");

    auto const step = [&](float z) { enemy.Object().transform.localPosition.z = z; UpdateTriggers(); UpdateTriggers(); return std::exchange(visitors.log, {}); };
    EXPECT_EQ(step(20), "");
    EXPECT_EQ(step(5), "+E");
    EXPECT_EQ(step(20), "-E");
    EXPECT_EQ(step(2), "+E");
    enemy.SetActive(false);
    enemy.SetActive(true);
    EXPECT_EQ(step(2), "+E") << "once more after it was switched off and on";
    trigger.SetEnabled(false);
    trigger.SetEnabled(true);
    EXPECT_EQ(step(2), "+E");
}
