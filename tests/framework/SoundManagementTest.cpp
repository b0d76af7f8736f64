#include "framework/sound/SoundManagement.h"
#include "platform/Frame.h"

#include <gtest/gtest.h>

#include <thread>

using namespace Modules;

TEST(SoundManagement, TellsTheMomentsOfMusicAndWhatIsDoneToIt)
{
    Scheduler::Get().Reopen();
    std::string told;
    auto& sounds = SoundManagement::Instance();
    sounds.onPause.Subscribe(sounds, [&](auto const&) { told += "paused "; });
    sounds.onResume.Subscribe(sounds, [&](auto const&) { told += "resumed "; });
    sounds.onStop.Subscribe(sounds, [&](auto const&) { told += "stopped "; });
    auto const music = sounds.Play(SoundType::Bgm, {"bgm/battle_result", "bgm_battle_result"});
    music->onMark.Subscribe(sounds, [&](std::string const& mark) { told += mark + " "; });
    for (int i = 0; i < 5000 && told.empty(); ++i)
    {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        GetFrame().Run(0.01);
    }

    music->Pause();
    GetFrame().Run(30);
    music->Resume();
    for (int i = 0; i < 20; ++i)
        GetFrame().Run(1);
    sounds.StopAll();
    EXPECT_EQ(told, "Back paused resumed Counted stopped ");
    EndSingletons();
    Scheduler::Get().Shutdown();
}
