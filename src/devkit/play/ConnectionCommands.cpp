#include "devkit/play/ConnectionCommands.h"

#include "app/scene/SceneManager.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "devkit/play/PlayCommands.h"
#include "devkit/play/ScreenCommands.h"
#include "framework/application/BlockInput.h"
#include "platform/Clock.h"
#include "platform/ui/UiInput.h"

namespace ziz::devkit {

bool IsConnectionLost() { return dynamic_cast<NetworkErrorReconnectWindow*>(DialogManager::Instance().GetFrontWindow()); }

namespace {

/// Whether the notice comes. What the player did may ask for nothing: then the game comes to rest and takes his next touch.
Task<bool> WillBeTold()
{
    constexpr double patience = 60, calm = 3;
    auto restless = GetClock().unscaledTime;
    auto const isSettled = [&] {
        bool const isChanging = SceneManager::Instance().IsTransition() && !DialogManager::Instance().GetFrontWindow();
        if (isChanging || !UiInput::Get().IsEnabled())
            restless = GetClock().unscaledTime;
        return IsConnectionLost() || GetClock().unscaledTime >= restless + calm;
    };
    if (bool const hasSettled = co_await Comes(isSettled, patience); !hasSettled)
        throw PlayScript::Failure("no notice comes, and nothing can be touched");
    co_return IsConnectionLost();
}

/// Nothing may follow the notice but the title.
Task<> GiveUp()
{
    constexpr double calm = 4;
    if (bool const isTold = co_await WillBeTold(); !isTold)
        co_return;
    auto& windows = DialogManager::Instance();
    windows.GetFrontWindow()->Press(WindowResult::ReturnTitle);
    co_await UntilShown(Scenes::Title);
    co_await RealSeconds(calm);
    if (auto const* window = windows.GetFrontWindow())
        throw PlayScript::Failure(fmt::format("{} stands over the title", window->Object().name));
}

/// The notice may come before the touch, if something is still being asked for.
Task<> TapWithoutServer(PlayScript& script, PlayScript::Words words)
{
    words[0] = "tap";
    PlayScript::Words const stop{"server", "stop"}, tap = words;
    co_await RunPlayCommand(script, stop);
    std::exception_ptr failure;
    try
    {
        co_await RunPlayCommand(script, tap);
    }
    catch (PlayScript::Failure const&)
    {
        failure = std::current_exception();
    }
    if (failure && !IsConnectionLost())
        std::rethrow_exception(failure);
    co_await GiveUp();
}

/// The request that is repeated goes well, the next one meets the next crash. The script waits meanwhile.
Task<> Reconnect(PlayScript& script)
{
    PlayScript::Words const start{"server", "start"}, crashNext{"server", "trouble", "Crash", "", "1", "1"};
    for (;;)
    {
        co_await Until(&IsConnectionLost);
        Modules::BlockInput const block;
        co_await RunPlayCommand(script, start);
        co_await RunPlayCommand(script, crashNext);
        DialogManager::Instance().GetFrontWindow()->Press(WindowResult::Retry);
        co_await Until([] { return !IsConnectionLost(); });
        co_await NextFrame();
    }
}

Task<> CrashAtEachRequest(PlayScript& script, PlayScript::Words words)
{
    static Task<> reconnecting;
    PlayScript::Words const start{"server", "start"}, crash{"server", "trouble", "Crash", ""};
    if (words.back() == "off")
    {
        if (reconnecting.IsDone())
            co_return;
        co_await Until([] { return !IsConnectionLost() && UiInput::Get().IsEnabled(); });
        reconnecting.Cancel();
        co_return co_await RunPlayCommand(script, start);
    }
    co_await RunPlayCommand(script, crash);
    if (reconnecting.IsDone())
        reconnecting = Reconnect(script);
}

}

static PlayScript::Family const family([] {
    PlayScript::AddCommand("cutoff", &TapWithoutServer);
    PlayScript::AddCommand("crashes", &CrashAtEachRequest);
});

}
