#include "TestFolder.h"
#include "platform/Frame.h"
#include "platform/content/Animator.h"
#include "platform/world/Effect.h"
#include "platform/world/TimelinePlayer.h"

#include <fstream>

#include <gtest/gtest.h>

using namespace platform;

namespace {

struct Blow
{
    int number = 0;
    float rate = 1;
    std::vector<std::string> targets;

    FIELDS(Blow, number, rate, targets)
};

}

TEST(Timeline, PlaysClipsAndTellsItsEventsInOrder)
{
    TestFolder folder;
    std::ofstream(folder / "skill.timeline") << R"(
duration 1
at 0.5 Attack number 2
    rate 0.5
    targets [Boss, Gate]
at 0 Start
at 1 Last
unit
    from 0.2 to 0.6 state Slash
)";
    auto tree = Make<SceneTree>("Test");
    tree->Wake();
    auto& unit = tree->Add("Unit");
    auto& animator = unit.Add<Animator>();
    auto& player = tree->Add("Player").Add<TimelinePlayer>();
    player.timeline = Timeline::Load(folder / "skill.timeline");
    player.Bind("unit", &unit);

    std::string log;
    player.onEvent.Subscribe(player, [&](TimelineEvent const& event) {
        log += event.receiver + " ";
        if (event.receiver != "Attack")
            return;
        auto const blow = event.Parameters<Blow>();
        EXPECT_EQ(std::tuple(blow.number, blow.rate, blow.targets.size()), std::tuple(2, 0.5f, 2u));
    });
    player.onStopped.Subscribe(player, [&] { log += "stopped"; });

    player.Play();
    EXPECT_EQ(log, "Start ");
    GetFrame().Run(0.3);
    EXPECT_EQ(animator.StateName(), "Slash");
    GetFrame().Run(0.3);
    EXPECT_EQ(log, "Start Attack ");
    GetFrame().Run(0.3);
    GetFrame().Run(0.3);
    EXPECT_EQ(log, "Start Attack Last stopped");
}

TEST(Timeline, StopsEachOfItsEffectsThoughTheLastOneStillFades)
{
    Scheduler::Get().Reopen();
    TestFolder folder;
    std::ofstream(folder / "smoke.timeline") << R"(
duration 1
unit
    from 0 to 0.2 effect MoveSmoke
    from 0.4 to 0.6 effect MoveSmoke
)";
    auto tree = Make<SceneTree>("Test");
    tree->Wake();
    auto& unit = tree->Add("Unit");
    auto& player = tree->Add("Player").Add<TimelinePlayer>();
    player.timeline = Timeline::Load(folder / "smoke.timeline");
    player.Bind("unit", &unit);

    player.Play();
    for (int i = 0; i < 5; ++i)
        GetFrame().Run(0.1);
    EXPECT_EQ(unit.GetAllInChildren<Effect>().size(), 2u);
    for (int i = 0; i < 20; ++i)
        GetFrame().Run(0.1);
    EXPECT_TRUE(unit.GetAllInChildren<Effect>().empty());
    Scheduler::Get().Shutdown();
}
