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

    auto const hidden = player.Play("On");
    object.SetActive(false);
    Pass(0.1);
    EXPECT_TRUE(hidden.IsDone());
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
    player.marks = {{.message = "a", .time = 0.3f}, {.message = "b", .time = 0.8f}};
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

    auto& empty = canvas.Object().AddChild("empty").Add<ParticlePlayer>();
    empty.lifeTime = 0.5f;
    auto const waiting = empty.Play();
    Pass(0.6);
    EXPECT_TRUE(waiting.IsDone());
    empty.play = true;
    Pass(0.3);
    EXPECT_TRUE(empty.play);
    Pass(0.4);
    EXPECT_FALSE(empty.play) << "the switch tells that it is over";

    empty.playsAtOnce = true;
    for (int shown = 0; shown < 2; ++shown)
    {
        empty.SetActive(false);
        empty.SetActive(true);
        Pass(0.3);
        EXPECT_TRUE(empty.play) << "each time that it is shown";
    }
}

TEST_F(PlayersTest, ALoopOfEffectsOutlivesAGentleStop)
{
    auto& touch = object.AddChild("Touch").Add<Effect>();
    touch.name = "Touch";
    auto& player = object.Add<ParticlePlayer>();
    player.endAction = EndAction::Loop;
    player.marks = {{.message = "begins ", .trigger = MarkTrigger::Birth, .target = &touch},
                    {.message = "ends ", .trigger = MarkTrigger::Death, .target = &touch}};
    std::string heard;
    auto const listening = player.onMark.Subscribe([&](std::string const& mark) { heard += mark; });

    auto const first = player.Play();
    Pass(0.1);
    player.Stop();
    auto const joined = player.Play(false);
    Pass(0.7);
    EXPECT_TRUE(heard.starts_with("begins ends begins ")) << heard;
    EXPECT_FALSE(joined.IsDone());
    player.Stop(true);
    Pass(0.1);
    EXPECT_TRUE(first.IsDone() && joined.IsDone());

    auto const second = player.Play();
    Pass(0.1);
    EXPECT_FALSE(second.IsDone());
    object.AddChild("late");
    Pass(0.1);
    EXPECT_TRUE(second.IsDone());
}

TEST_F(PlayersTest, AnEffectIsDrawnAboveItsPlayersOrder)
{
    auto& above = object.AddChild("above");
    auto& effect = above.Add<Effect>();
    auto& other = object.AddChild("other").Add<Effect>();
    auto& order = above.Add<ParticlePlayerSortingOrder>();
    auto& player = object.Add<ParticlePlayer>();
    order.Set(2);
    player.SetSortingOrder(10);
    EXPECT_EQ(effect.sortingOrder, 12);
    order.Set(3);
    EXPECT_EQ(effect.sortingOrder, 13);
    EXPECT_EQ(other.sortingOrder, 0);

    player.sortingLayer = SortingLayer(1);
    player.Play().Forget();
    EXPECT_EQ(other.sortingLayer, 1);
}
