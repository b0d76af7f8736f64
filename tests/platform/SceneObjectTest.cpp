#include "platform/Frame.h"
#include "platform/SceneObject.h"

#include <gtest/gtest.h>

using namespace platform;

namespace {

std::string story;

struct Lamp : Component
{
    void OnWake() override { story += "wake "; }
    void OnEnable() override { story += "on "; }
    void OnStart() override { story += "start "; }
    void OnUpdate() override { ++updates; }
    void OnDisable() override { story += "off "; }
    void OnDestroy() override { story += "destroyed "; }

    Task<> Blink()
    {
        for (;;)
        {
            co_await NextFrame(Step::Routine);
            ++blinks;
        }
    }

    Task<> Outlive()
    {
        co_await Seconds(1);
        story += Object().name;
    }

    Ref<SceneObject> target;
    Ref<Lamp> partner;
    std::vector<Ref<Lamp>> friends;
    int brightness = 0;
    int updates = 0;
    int blinks = 0;
    FIELDS(Lamp, target, partner, friends, brightness)
};

struct BrokenLamp : Component
{
    void OnWake() override { throw std::runtime_error("expected by the test"); }
    void OnDestroy() override { throw std::runtime_error("expected by the test"); }
};

struct Clinging : Component
{
    void OnDestroy() override
    {
        story += "clings ";
        Own<SceneObject> self(&Object());
        self->SetParent(self->Parent());
    }
};

struct SceneObjectTest : testing::Test
{
    SceneObjectTest()
    {
        Scheduler::Get().Reopen();
        story.clear();
    }
    ~SceneObjectTest() override { Scheduler::Get().Shutdown(); }

    Own<SceneTree> tree = Make<SceneTree>("test");
};

}

TEST_F(SceneObjectTest, HooksComeInOrderAndOnlyWhileActive)
{
    auto& root = tree->Add("root");
    auto& lamp = root.AddChild("lamp").Add<Lamp>();
    GetFrame().Run(0.02);
    EXPECT_EQ(story, "");

    tree->Wake();
    root.SetActive(false);
    EXPECT_EQ(story, "wake on off ");
    GetFrame().Run(0.02);
    root.SetActive(true);
    lamp.StartRoutine(lamp.Blink()).Forget();
    GetFrame().Run(0.02);
    GetFrame().Run(0.02);
    EXPECT_EQ(story, "wake on off on start ");
    EXPECT_EQ(lamp.updates, 2);
    EXPECT_EQ(lamp.blinks, 2);

    lamp.SetEnabled(false);
    lamp.SetEnabled(true);
    GetFrame().Run(0.02);
    EXPECT_EQ(lamp.blinks, 2) << "a routine ends when its component is switched off";

    lamp.Outlive().Forget();
    Ref<Lamp> ref = lamp;
    root.Destroy();
    EXPECT_TRUE(ref);
    story.clear();
    GetFrame().Run(0.02);
    EXPECT_FALSE(ref);
    EXPECT_EQ(story, "off destroyed ");
    for (int i = 0; i < 60; ++i)
        GetFrame().Run(0.02);
    EXPECT_EQ(story, "off destroyed lamp") << "its task went on with the object's memory";
}

TEST_F(SceneObjectTest, ABrokenHookKeepsNobodyElseFromHis)
{
    auto& root = tree->Add("root");
    root.Add<BrokenLamp>();
    root.Add<Lamp>();
    tree->Wake();
    root.DestroyNow();
    EXPECT_EQ(story, "wake on off destroyed ");
}

TEST_F(SceneObjectTest, AnObjectEndsOnceThoughItsLastHookHoldsOn)
{
    auto& shelf = tree->Add("shelf");
    shelf.AddChild("box").Add<Clinging>();
    tree->Wake();
    shelf.Find("box")->DestroyNow();
    EXPECT_TRUE(shelf.GetChildren().empty());
    EXPECT_EQ(story, "clings ");
}

TEST_F(SceneObjectTest, ACopyPointsIntoItself)
{
    auto& outside = tree->Add("outside").Add<Lamp>();
    auto& root = tree->Add("root");
    auto& first = root.AddChild("first").Add<Lamp>();
    auto& second = root.AddChild("second").Add<Lamp>();
    first.target = root;
    first.partner = outside;
    first.friends = {&second, nullptr};
    first.brightness = 5;
    second.Object().SetActive(false);

    auto& copy = Instantiate(root);
    auto* copied = copy.Find("first")->Get<Lamp>();
    EXPECT_EQ(copy.name, "root (Clone)");
    EXPECT_EQ(copied->target, &copy);
    EXPECT_EQ(copied->partner, &outside);
    EXPECT_EQ(copied->friends[0], copy.Find("second")->Get<Lamp>());
    EXPECT_EQ(copied->brightness, 5);
    EXPECT_FALSE(copy.Find("second")->IsActiveSelf());
}

TEST_F(SceneObjectTest, MovingAnObjectKeepsItsPlaceInTheWorldWhenAsked)
{
    auto& shelf = tree->Add("shelf");
    shelf.transform.localPosition = {10, 0, 0};
    shelf.transform.localRotation = glm::angleAxis(glm::radians(90.f), glm::vec3(0, 1, 0));
    auto& box = tree->Add("box");
    box.transform.localPosition = {1, 2, 3};

    box.SetParent(&shelf, true);
    EXPECT_LT(glm::distance(box.transform.Position(), glm::vec3(1, 2, 3)), 1e-4f);
    box.SetParent(nullptr);
    EXPECT_EQ(tree->Roots().size(), 2u);
    EXPECT_THROW(shelf.SetParent(&shelf), std::logic_error);
}
