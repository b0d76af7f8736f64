#include "../platform/UiFixture.h"

#include "framework/effect/AnimationPlayer.h"
#include "framework/effect/ParticlePlayer.h"
#include "platform/content/Animator.h"
#include "platform/world/Effect.h"

using namespace Modules;

struct PlayersTest : UiFixture
{
    SceneObject& object = canvas.Object().AddChild("light");

    void Pass(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.05)
            GetFrame().Run(0.05);
    }
};

TEST_F(PlayersTest, AnObjectIsShownForAsLongAsItsStateLasts)
{
    AnimatorController controller{.name = "light"};
    controller.states.emplace_back().name = "On";
    controller.states.emplace_back().name = "Off";
    for (auto& state : controller.states)
        state.length = 1;
    object.Add<Animator>().SetController(std::make_shared<AnimatorController const>(std::move(controller)));
    auto& player = object.Add<AnimationPlayer>();
    player.endAction = EndAction::Deactivate;
    object.SetActive(false);

    auto const first = player.Play("On");
    Pass(0.5);
    EXPECT_TRUE(object.IsActive());
    auto const second = player.Play("Off");
    Pass(0.7);
    EXPECT_TRUE(first.IsDone());
    EXPECT_FALSE(second.IsDone());
    EXPECT_TRUE(object.IsActive());
    Pass(0.5);
    EXPECT_TRUE(second.IsDone());
    EXPECT_FALSE(object.IsActive());

    int begun = 0;
    auto const counting = player.onBegin.Subscribe([&] { ++begun; });
    player.endAction = EndAction::Loop;
    auto const third = player.Play("On");
    Pass(2.5);
    EXPECT_EQ(begun, 3);
    player.Stop();
    EXPECT_GE(object.Get<Animator>()->NormalizedTime(), 1);
    Pass(0.1);
    EXPECT_TRUE(third.IsDone());
    EXPECT_EQ(begun, 3);
}

TEST_F(PlayersTest, EffectsEndTogetherAndCanBeginAnew)
{
    for (auto name : {"Touch", "Drag"})
        object.AddChild(name).Add<Effect>().name = name;
    auto& player = object.Add<ParticlePlayer>();
    player.endAction = EndAction::Deactivate;
    for (int round = 0; round < 2; ++round)
    {
        auto const playing = player.Play();
        Pass(0.2);
        EXPECT_TRUE(object.IsActive());
        Pass(0.5);
        EXPECT_TRUE(playing.IsDone());
        EXPECT_FALSE(object.IsActive());
    }

    std::string heard;
    auto const listening = player.onMark.Subscribe([&](std::string const& mark) { heard += mark; });
    player.marks = {{"a", 0.3f}, {"b", 0.8f}};
    player.lifeTime = 1;
    auto const playing = player.Play();
    Pass(0.5);
    player.SetSpeed(0);
    Pass(1);
    EXPECT_EQ(heard, "a");
    player.SetSpeed(2);
    Pass(0.2);
    EXPECT_EQ(heard, "ab");
    EXPECT_FALSE(playing.IsDone());
    Pass(0.2);
    EXPECT_TRUE(playing.IsDone());
}
