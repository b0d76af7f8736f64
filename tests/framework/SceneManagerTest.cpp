#include "framework/scene/SceneManager.h"

#include "platform/Frame.h"
#include "utility/Scenes.h"

#include <gtest/gtest.h>

#include <random>

using namespace Modules::Scene;
using namespace Extensions;

namespace {

std::vector<std::string> story;
std::function<void()> whenEntered;   ///< by the next scene, once

struct TestArgument : ISceneArgument
{
    TestArgument(Scenes scene, std::string text = "", bool cache = false) : scene(scene), text(std::move(text)), cache(cache) {}
    std::optional<Scenes> Identifier() const override { return scene; }
    bool Cache() const override { return cache; }
    Scenes scene;
    std::string text;
    bool cache;
};

template <Scenes Id>
struct TestScene : SceneBase
{
    Argument CreateArgument() const override { return std::make_shared<TestArgument>(Id); }
    void SetArgument(Argument given) override { argument = std::move(given); }
    Argument GetArgument() const override { return argument; }

    Task<> Prepare(bool isSceneBack) override
    {
        Tell(isSceneBack ? "prepare back" : "prepare");
        auto const& text = static_cast<TestArgument&>(*argument).text;
        if (text == "broken")
            throw std::runtime_error("prepare fails");
        if (text == "slow")
        {
            co_await Seconds(0.1);
            Tell("ready");
        }
    }
    void OnStart() override { Tell("start"); }
    void Enter(bool) override
    {
        Tell("enter");
        if (auto const next = std::exchange(whenEntered, nullptr))
            next();
    }
    Task<> Leave() override { Tell("leave"); co_return; }
    Task<> OnTransition() override { Tell("shown"); co_return; }
    void OnDestroy() override { Tell("gone"); }

    void Tell(std::string_view what) const { story.push_back(fmt::format("{} {}", ToString(Id), what)); }

    Argument argument;
};

struct Cover : SceneHooks
{
    Task<> TransitionStart(Argument, bool) override { ++covers; co_return; }
    Task<> TransitionFinish(Argument, bool) override
    {
        if (isSlow)
            co_await Seconds(0.5);
        --covers;
    }
    static inline int covers = 0;
    static inline bool isSlow = false;
};

struct SceneManagerTest : testing::Test
{
    SceneManagerTest()
    {
        Scheduler::Get().Reopen();
        Cover::covers = 0;
        RegisterScene<TestScene<Scenes::Boot>>(Scenes::Boot);
        RegisterScene<TestScene<Scenes::Home>>(Scenes::Home);
        RegisterScene<TestScene<Scenes::Help>>(Scenes::Help);
        RegisterScene(Scenes::Shop, [](SceneTree&) { throw std::runtime_error("no such layout"); });
        scenes->RegisterBootScene(Scenes::Boot).Forget();
        Frames();
    }
    ~SceneManagerTest() override { Scheduler::Get().Shutdown(); }

    void Frames(int count = 20)
    {
        for (int i = 0; i < count; ++i)
            GetFrame().Run(1.0 / 60);
    }

    void Open(Scenes scene, std::string text = "", bool registerHistory = true)
    {
        story.clear();
        scenes->Transition(std::make_shared<TestArgument>(scene, text), registerHistory);
        Frames();
    }

    std::vector<Scenes> History() const
    {
        std::vector<Scenes> all;
        for (auto const& argument : scenes->GetArgumentHistory())
            all.push_back(*argument->Identifier());
        return all;
    }

    /// The player sees this screen, and only it, uncovered, and can go on.
    void ExpectShown(Scenes scene)
    {
        for (auto const& instance : scenes->LoadedScenesInstances())
            EXPECT_EQ(instance->IsEnable(), instance->Identifier() == scene) << ToString(instance->Identifier());
        EXPECT_EQ(Cover::covers, 0);
        EXPECT_FALSE(scenes->IsTransition());
        EXPECT_FALSE(scenes->TransitionTarget());
    }

    Own<SceneManager> scenes = Make<SceneManager>(std::make_unique<Cover>(), std::vector<DuplicatedSettings>());
};

using Story = std::vector<std::string>;

}

TEST_F(SceneManagerTest, ATransitionRunsTheStepsOfBothScenesInOrder)
{
    Open(Scenes::Home);
    EXPECT_EQ(story, (Story{"Boot leave", "Home prepare", "Boot gone", "Home shown", "Home enter", "Home start"}));
    ExpectShown(Scenes::Home);
    EXPECT_EQ(History(), (std::vector{Scenes::Boot, Scenes::Home}));

    story.clear();
    scenes->TransitionBack();
    Frames();
    EXPECT_EQ(story[1], "Boot prepare back");
    EXPECT_EQ(History(), std::vector{Scenes::Boot});
    ExpectShown(Scenes::Boot);
}

TEST_F(SceneManagerTest, NoScreensWayBackLeadsToItself)
{
    Open(Scenes::Help);
    Open(Scenes::Home);
    Open(Scenes::Help, "", false);
    EXPECT_EQ(History(), (std::vector{Scenes::Boot, Scenes::Help}));
}

TEST_F(SceneManagerTest, AClosedSceneOnTopShowsTheOneBelowWithoutPreparingIt)
{
    Open(Scenes::Home);
    story.clear();
    scenes->AppendTransition(std::make_shared<TestArgument>(Scenes::Help));
    scenes->AppendTransition(std::make_shared<TestArgument>(Scenes::Boot));
    Frames();
    EXPECT_EQ(story, (Story{"Help prepare", "Help enter", "Help start"}));
    ExpectShown(Scenes::Help);
    EXPECT_EQ(scenes->Current()->Identifier(), Scenes::Home);

    story.clear();
    scenes->UnloadTransition(Scenes::Home, scenes->AppendSceneInstances().front()->Scene()->Object());
    Frames();
    EXPECT_EQ(story, (Story{"Help leave", "Home shown", "Home enter", "Help gone"}));
    ExpectShown(Scenes::Home);
}

TEST_F(SceneManagerTest, WhatAScreenOpensAtOnceComesNext)
{
    whenEntered = [this] { scenes->AppendTransition(std::make_shared<TestArgument>(Scenes::Help)); };
    Open(Scenes::Home);
    ExpectShown(Scenes::Help);

    whenEntered = [this] { scenes->Transition(std::make_shared<TestArgument>(Scenes::Boot)); };
    scenes->UnloadTransition(Scenes::Home, scenes->AppendSceneInstances().front()->Scene()->Object());
    Frames(40);
    ExpectShown(Scenes::Boot);
}

TEST_F(SceneManagerTest, ThePlayerIsNeverStuck)
{
    Open(Scenes::Home, "broken");
    ExpectShown(Scenes::Home);

    auto before = History();
    Open(Scenes::Shop);
    ExpectShown(Scenes::Home);
    EXPECT_EQ(History(), before);
    EXPECT_EQ(story, (Story{"Home leave", "Home shown", "Home enter"}));

    scenes->AppendTransition(std::make_shared<TestArgument>(Scenes::Shop));
    Frames();
    ExpectShown(Scenes::Home);

    whenEntered = [this] { scenes->AppendTransition(std::make_shared<TestArgument>(Scenes::Help)); };
    Open(Scenes::Shop);
    ExpectShown(Scenes::Help);
}

TEST_F(SceneManagerTest, WhatUncoversACancelledScreenDoesNotUncoverTheNextOne)
{
    Cover::isSlow = true;
    Open(Scenes::Home);
    Cover::isSlow = false;
    EXPECT_EQ(Cover::covers, 1);
    scenes->TransitionCancel();
    Open(Scenes::Help, "", false);
    Frames(60);
    EXPECT_EQ(Cover::covers, 1);
    Cover::covers = 0;
    ExpectShown(Scenes::Help);
}

TEST_F(SceneManagerTest, ACancelledTransitionStaysCoveredUntilTheNextOneTakesItsPlace)
{
    for (int framesUntilCancelled : {1, 3, 6})
        for (int framesUntilNext : {0, 1, 30})
        {
            Open(Scenes::Help);
            scenes->Transition(std::make_shared<TestArgument>(Scenes::Home, "slow"));
            Frames(framesUntilCancelled);
            scenes->TransitionCancel();
            Frames(framesUntilNext);
            EXPECT_EQ(std::ranges::count(story, "Home ready"), 0) << "it goes on with what nobody will see";
            EXPECT_GT(Cover::covers, 0);
            for (auto const& instance : scenes->LoadedScenesInstances())
                EXPECT_TRUE(!instance->IsEnable() || instance->Identifier() == Scenes::Help);

            Open(Scenes::Boot, "", false);
            Frames();
            EXPECT_EQ(std::ranges::count(story, "Home leave"), 0) << "it has never been ready";
            Cover::covers = 0;  // the cancelled one never uncovered
            ExpectShown(Scenes::Boot);
        }
}

TEST_F(SceneManagerTest, ASingleTransitionBuildsEvenTheShownSceneAnew)
{
    Open(Scenes::Home);
    story.clear();
    scenes->Transition(std::make_shared<TestArgument>(Scenes::Home), false, SceneLoadMode::Single);
    Frames();
    EXPECT_EQ(story, (Story{"Home leave", "Home gone", "Home prepare", "Home shown", "Home enter", "Home start"}));
    ExpectShown(Scenes::Home);
}

TEST_F(SceneManagerTest, AWaitHoldsTheNewSceneBack)
{
    auto wait = scenes->BeginWait();
    Open(Scenes::Home);
    EXPECT_EQ(story.back(), "Boot gone");
    wait.Dispose();
    Frames();
    ExpectShown(Scenes::Home);
}

TEST_F(SceneManagerTest, CachedScenesStayAndTheOldestGoes)
{
    scenes->Transition(std::make_shared<TestArgument>(Scenes::Home, "", true));
    Frames();
    Open(Scenes::Help);
    EXPECT_TRUE(scenes->IsSceneLoaded(Scenes::Home));
    Open(Scenes::Home);
    EXPECT_EQ(story, (Story{"Help leave", "Home prepare", "Help gone", "Home shown", "Home enter"})) << "it was not built again";
}

/// Whatever is asked for at whatever moment, the player sees one screen in the end and can go on.
TEST_F(SceneManagerTest, SurvivesAnyOrderOfRequests)
{
    constexpr Scenes screens[] = {Scenes::Boot, Scenes::Home, Scenes::Help, Scenes::Shop};
    constexpr char const* texts[] = {"", "slow", "broken"};
    for (uint32_t seed = 0; seed < 500; ++seed)
    {
        std::mt19937 chance{seed};
        auto const draw = [&](size_t count) { return std::uniform_int_distribution<size_t>(0, count - 1)(chance); };
        std::string asked;
        for (int i = 0; i < 8; ++i)
        {
            auto const argument = std::make_shared<TestArgument>(screens[draw(4)], texts[draw(3)]);
            auto const& above = scenes->AppendSceneInstances();
            auto const request = draw(6);
            asked += fmt::format("{} {} {}, ", request, ToString(argument->scene), argument->text);
            if (request == 0)
                scenes->Transition(argument, draw(2));
            else if (request == 1)
                scenes->TransitionBack();
            else if (request == 2 && scenes->Current()->Identifier() != argument->scene)
                scenes->AppendTransition(argument);
            else if (request == 3 && !above.empty())
                scenes->UnloadTransition((above.size() > 1 ? above[above.size() - 2].Get() : scenes->Current())->Identifier(), above.back().Get());
            else if (request == 4)
                scenes->Reload();
            else if (request == 5)
                scenes->TransitionCancel(), scenes->Transition(std::make_shared<TestArgument>(Scenes::Boot), false, SceneLoadMode::Single);
            Frames(int(draw(12)));
        }
        Frames(80);
        Cover::covers = 0;
        auto const& above = scenes->AppendSceneInstances();
        ExpectShown((above.empty() ? scenes->Current() : above.back().Get())->Identifier());
        for (auto const& instance : above)
            EXPECT_TRUE(instance->IsLoaded());
        ASSERT_FALSE(HasFailure()) << seed << ": " << asked;
    }
}
