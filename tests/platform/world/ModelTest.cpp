#include "platform/Frame.h"
#include "platform/content/Animator.h"
#include "platform/content/ContentFile.h"
#include "platform/world/Camera.h"
#include "platform/world/Effect.h"
#include "platform/world/ModelInstance.h"

#include <gtest/gtest.h>

using namespace platform;
using glm::vec3;

namespace {

struct ModelTest : testing::Test
{
    ModelTest() { tree->Wake(); }

    SceneObject& Add(std::string_view model)
    {
        auto& object = tree->Add(std::string(model));
        object.Add<ModelInstance>().SetModel(Model::Load(ContentPath(fmt::format("world/models/{}.tree", model))));
        object.Add<Animator>();
        return object;
    }

    Own<SceneTree> tree = Make<SceneTree>("Test");
};

}

TEST_F(ModelTest, StandsOnItsFeetWhereverItsStateMovesIt)
{
    auto& machine = Add("zur_1000");
    auto& animator = *machine.Get<Animator>();
    EXPECT_EQ(animator.StateName(), "Idle") << "its file says which states it has";
    auto const& foot = machine.FindDeep("Foot_L")->transform;
    auto const& blade = machine.FindDeep("WeaponAttach_R")->transform;

    animator.Play("Idle");
    GetFrame().Run(0.3);
    auto const stands = foot.Position(), held = blade.Position();
    GetFrame().Run(0.3);
    GetFrame().Run(0.3);
    EXPECT_LT(glm::distance(foot.Position(), stands), 0.01f) << "the foot must not slide";
    EXPECT_GT(glm::distance(blade.Position(), held), 0.01f) << "the rest breathes";

    machine.transform.localPosition = {100, 0, 0};
    EXPECT_NEAR(foot.Position().x, stands.x + 100, 0.01f) << "nodes go along at once";
    machine.Find("Root")->transform.localPosition = {0, 5, 0};
    EXPECT_NEAR(foot.Position().y, stands.y + 5, 0.01f) << "a skill may lift the whole machine";
}

TEST_F(ModelTest, TellsWhenABlowLands)
{
    auto& animator = *Add("zur_1000").Get<Animator>();
    std::string told;
    for (auto const* name : {"AppearCol", "AttackEnd"})
        animator.On(name).Subscribe(animator, [&](AnimationEvent const& event) { told += event.name + " "; });
    animator.Play("LongBlade1");
    for (int i = 0; i < 70; ++i)
        GetFrame().Run(1 / 60.0);
    EXPECT_EQ(told, "AppearCol AttackEnd ");
    EXPECT_GE(animator.NormalizedTime(), 1);
}

TEST_F(ModelTest, EffectsEndByThemselvesOrWhenStopped)
{
    auto const add = [&](std::string name) -> Effect& {
        auto& effect = tree->Add(name).Add<Effect>();
        effect.name = name;
        effect.Play();
        return effect;
    };
    auto &burst = add("Explosion"), &burner = add("Burner");
    EXPECT_TRUE(burst.IsAlive());
    EXPECT_FALSE(burner.Length()) << "it burns until it is stopped";
    for (int i = 0; i < 40; ++i)
        GetFrame().Run(0.1);
    EXPECT_FALSE(burst.IsAlive());
    EXPECT_TRUE(burner.IsAlive());
    burner.Stop();
    for (int i = 0; i < 40; ++i)
        GetFrame().Run(0.1);
    EXPECT_FALSE(burner.IsAlive());
}

TEST_F(ModelTest, APointOfTheWorldIsFoundOnTheScreenAndBack)
{
    auto& camera = tree->Add("Camera").Add<Camera>();
    camera.Object().transform.localPosition = {0, 10, -50};
    GetFrame().size = {1000, 500};
    auto const pixel = camera.ToPixel({5, 0, 20});
    EXPECT_GT(pixel.x, 500) << "to the right";
    EXPECT_LT(pixel.y, 250) << "below the middle";
    EXPECT_NEAR(pixel.z, 70, 0.01f);
    auto const ray = camera.ThroughPixel(pixel);
    auto const back = ray.from + ray.way * (-ray.from.y / ray.way.y);
    EXPECT_NEAR(glm::distance(back, vec3(5, 0, 20)), 0, 0.05f);
}
