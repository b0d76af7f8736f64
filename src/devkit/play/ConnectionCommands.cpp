#include "devkit/play/ConnectionCommands.h"

#include "app/scene/SceneManager.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/ErrorDialogManager.h"
#include "devkit/play/PlayCommands.h"
#include "devkit/play/ScreenCommands.h"
#include "framework/application/BlockInput.h"
#include "platform/Clock.h"
#include "platform/ui/UiInput.h"

namespace ziz::devkit {

bool IsConnectionLost() { return dynamic_cast<NetworkErrorReconnectWindow*>(DialogManager::Instance().GetFrontWindow()); }

namespace {

bool IsToldOfFailure() { return IsConnectionLost() || dynamic_cast<ErrorCodeMessageWindow*>(DialogManager::Instance().GetFrontWindow()); }

/// Whether the notice comes. What the player did may ask for nothing: then the game comes to rest and takes his next touch.
Task<bool> WillBeTold()
{
    constexpr double patience = 60, calm = 3;
    auto restless = GetClock().unscaledTime;
    auto const isSettled = [&] {
        bool const isChanging = SceneManager::Instance().IsTransition() && !DialogManager::Instance().GetFrontWindow();
        if (isChanging || !UiInput::Get().IsEnabled())
            restless = GetClock().unscaledTime;
        return IsToldOfFailure() || GetClock().unscaledTime >= restless + calm;
    };
    if (bool const hasSettled = co_await Comes(isSettled, patience); !hasSettled)
        throw PlayScript::Failure("no notice comes, and nothing can be touched");
    co_return IsToldOfFailure();
}

/// Nothing may follow the notice but the title. False if there is none.
Task<bool> GiveUp()
{
    constexpr double calm = 4;
    if (bool const isTold = co_await WillBeTold(); !isTold)
        co_return false;
    auto& windows = DialogManager::Instance();
    windows.GetFrontWindow()->Press(WindowResult::ReturnTitle);
    co_await UntilShown(Scenes::Title);
    co_await RealSeconds(calm);
    if (auto const* window = windows.GetFrontWindow())
        throw PlayScript::Failure(fmt::format("{} stands over the title", window->Object().name));
    co_return true;
}

/// The notice may come before the touch, if something is still being asked for.
Task<bool> TapInTrouble(PlayScript& script, PlayScript::Words words, PlayScript::Words trouble)
{
    words[0] = "tap";
    auto const tap = words;
    co_await RunPlayCommand(script, trouble);
    std::exception_ptr failure;
    try
    {
        co_await RunPlayCommand(script, tap);
    }
    catch (PlayScript::Failure const&)
    {
        failure = std::current_exception();
    }
    if (failure && !IsToldOfFailure())
        std::rethrow_exception(failure);
    co_return co_await GiveUp();
}

Task<> TapWithoutServer(PlayScript& script, PlayScript::Words words)
{
    PlayScript::Words const stop{"server", "stop"};
    co_await TapInTrouble(script, std::move(words), stop);
}

/// Who has been told goes on from the title.
Task<> TapRefused(PlayScript& script, PlayScript::Words words)
{
    PlayScript::Words const refuse{"server", "trouble", "Refused", ""}, start{"tap", "TOUCH SCREEN"};
    bool const isAtTitle = co_await TapInTrouble(script, std::move(words), refuse);
    if (!isAtTitle)
        co_return;
    co_await RunPlayCommand(script, start);
    constexpr double patience = 60;
    auto const hasGoneOn = [] {
        auto const& scenes = SceneManager::Instance();
        return !scenes.IsTransition() && scenes.Current() && scenes.Current()->Identifier() != Scenes::Title;
    };
    if (bool const isThere = co_await Comes(hasGoneOn, patience); !isThere)
        throw PlayScript::Failure("nothing follows the title");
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
    PlayScript::AddCommand("refused", &TapRefused);
    PlayScript::AddCommand("crashes", &CrashAtEachRequest);
});

}
