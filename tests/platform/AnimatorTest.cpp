#include "platform/Frame.h"
#include "platform/content/Animator.h"
#include "platform/content/Tween.h"
#include "platform/ui/CanvasGroup.h"

#include <fstream>

#include <gtest/gtest.h>

using namespace platform;

namespace {

struct AnimatorTest : testing::Test
{
    AnimatorTest()
    {
        Scheduler::Get().Reopen();
        tree->Wake();
    }
    ~AnimatorTest() override
    {
        std::filesystem::remove(file);
        Scheduler::Get().Shutdown();
    }

    Animator& Add(std::string_view text)
    {
        std::ofstream(file) << text;
        auto& animator = root.Add<Animator>();
        animator.SetController(AnimatorController::Load(file));
        return animator;
    }

    std::filesystem::path file = std::filesystem::temp_directory_path() / fmt::format("{}.anim", getpid());
    Own<SceneTree> tree = Make<SceneTree>("test");
    SceneObject& root = tree->Add("root");
    SceneObject& panel = root.AddChild("panel");
};

}

TEST_F(AnimatorTest, AStateWithoutAFileIsFinishedAtOnce)
{
    auto& animator = root.Add<Animator>();
    auto opened = animator.PlayToEnd("Open");
    EXPECT_TRUE(opened.IsDone());
    EXPECT_EQ(animator.StateName(), "Open");
    EXPECT_FALSE(animator.HasState("Open"));

    GetFrame().Run(0.25);
    EXPECT_GT(animator.NormalizedTime(), 1.2f);
    root.SetActive(false);
    GetFrame().Run(0.25);
    EXPECT_GT(animator.NormalizedTime(), 1.4f) << "whoever waits for a hidden object must get on too";
}

TEST_F(AnimatorTest, StatesFollowEachOtherAndMoveWhatTheyName)
{
    auto& animator = Add(R"(
Open length 0.5, next Idle, tag Busy
    panel.alpha      0: 0, 0.4: 1
    panel.position   0: 0 -100, 0.4: 0 0 OutQuad
    panel.active     0: 1
Idle loop true, length 1
Spin
    .angle  0: 0, 2: 180
)");
    EXPECT_EQ(animator.StateTag(), "Busy") << "the first state begins by itself";
    auto* group = panel.Get<CanvasGroup>();
    ASSERT_TRUE(group);
    EXPECT_EQ(group->alpha, 0);

    GetFrame().Run(0.2);
    EXPECT_FLOAT_EQ(group->alpha, 0.5f);
    EXPECT_FLOAT_EQ(panel.transform.rect->AnchoredPosition().y, -25);
    EXPECT_FLOAT_EQ(animator.NormalizedTime(), 0.4f);

    GetFrame().Run(0.3);
    GetFrame().Run(0.3);
    EXPECT_EQ(group->alpha, 1);
    EXPECT_EQ(animator.StateName(), "Idle");
    EXPECT_NEAR(animator.NormalizedTime(), 0.3f, 1e-4f) << "what is left of a frame belongs to the next state";

    animator.speed = 0;
    animator.Play("Spin", 0, 0.5f);
    GetFrame().Run(0.2);
    EXPECT_NEAR(glm::degrees(glm::eulerAngles(root.transform.localRotation).z), 90, 1e-3f) << "a stopped state can be scrubbed";
}

TEST_F(AnimatorTest, EventsComeOnceEachAndInOrder)
{
    auto& animator = Add(R"(
Attack length 0.3, next Rest
    at 0.3 End
    at 0 Begin 7
    at 0.1 Hit "sounds/hit one"
Rest length 1
    at 0.05 Rested
Loop length 0.1, loop true
    at 0 First
    at 0.1 Last
Stop length 1
    at 0.1 Never
)");
    std::string story;
    for (auto const* name : {"Begin", "Hit", "End", "Rested", "First", "Last", "Never"})
        animator.On(name).Subscribe(animator, [&](AnimationEvent const& event) { story += event.name + event.text + " "; });
    auto play = [&](std::string_view state, std::initializer_list<double> frames) {
        story.clear();
        animator.Play(state);
        for (auto seconds : frames)
            GetFrame().Run(seconds);
        return story;
    };

    std::string const attack = "Begin7 Hitsounds/hit one End Rested ";
    EXPECT_EQ(play("Attack", {0.33, 0.33}), attack);
    EXPECT_EQ(play("Attack", {0, 0.1, 0, 0.1, 0.1, 0.1}), attack);
    EXPECT_EQ(play("Loop", {0.33}), "First Last ") << "a long frame sends each event of a loop once";
    EXPECT_EQ(play("Loop", {0.05, 0.05, 0.05}), "First Last First ");

    animator.On("Begin").Subscribe(animator, [&](auto const&) { animator.Play("Stop"); });
    EXPECT_EQ(play("Attack", {0.33}), "Begin7 ") << "a state that was left sends nothing more";
    animator.On("Never").Subscribe(animator, [&](auto const&) { root.DestroyNow(); });
    GetFrame().Run(0.2);
    EXPECT_FALSE(tree->Roots().size());
}

TEST_F(AnimatorTest, RulesAnswerToParametersAndTriggers)
{
    auto& animator = Add(R"(
go Hurt when Hit
go Move when Speed > 0.5, not Stunned
Idle
Move loop true, length 1, speedParameter Speed
    go Idle when Speed < 0.5
Hurt length 0.1, next Idle
)");
    std::vector<std::string> entered;
    animator.onEnter.Subscribe(animator, [&](std::string const& state, int) { entered.push_back(state); });

    animator.SetBool("Stunned", true);
    animator.SetFloat("Speed", 2);
    animator.Step(0);
    EXPECT_EQ(animator.StateName(), "Idle");
    animator.SetBool("Stunned", false);
    animator.Step(0);
    EXPECT_EQ(animator.StateName(), "Move");
    animator.Step(0.25f);
    EXPECT_FLOAT_EQ(animator.NormalizedTime(), 0.5f);

    animator.SetTrigger("Hit");
    animator.SetFloat("Speed", 0);
    animator.Step(0);
    animator.Step(0.05f);
    animator.SetTrigger("Hit");
    animator.Step(0.05f);
    EXPECT_EQ(animator.StateName(), "Hurt");
    EXPECT_FLOAT_EQ(animator.NormalizedTime(), 0.5f) << "a trigger begins the state again, and is used up";
    EXPECT_EQ(entered, (std::vector<std::string>{"Move", "Hurt", "Hurt"}));

    auto controller = animator.GetController();
    animator.SetController(nullptr);
    EXPECT_GE(animator.NormalizedTime(), 1);
    animator.SetController(controller);
    EXPECT_EQ(animator.StateName(), "Idle");
}

TEST_F(AnimatorTest, TweensEndWithTheirObjectAndLetTheOthersGoOn)
{
    panel.Add<CanvasGroup>();
    auto waiting = [](Tween tween) -> Task<bool> { co_await tween; co_return true; };
    auto fade = FadeTo(panel, 0, 0.4f, {.delay = 0.1f, .rounds = 3, .isBackAndForth = true});
    auto after = waiting(fade);
    auto* group = panel.Get<CanvasGroup>();
    float const expected[] = {1, 0.75f, 0.25f, 0.25f, 0.75f, 0.75f, 0.25f, 0};
    for (int i = 0; i < 8; ++i)
    {
        EXPECT_NEAR(group->alpha, expected[i], 1e-4f) << i;
        GetFrame().Run(i == 0 ? 0.2 : 0.2);
    }
    EXPECT_TRUE(after.IsDone());

    fade.Restart();
    after = waiting(fade);
    fade.Complete();
    EXPECT_EQ(group->alpha, 0);
    GetFrame().Run(0.02);
    EXPECT_TRUE(after.IsDone());

    after = waiting(MoveTo(panel, {5, 0, 0}, 9));
    panel.Destroy();
    GetFrame().Run(0.02);
    GetFrame().Run(0.02);
    EXPECT_TRUE(after.IsDone());
}
