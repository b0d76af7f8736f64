#include "app/backkey/BackKeyManager.h"

#include "app/TimeStop.h"
#include "app/scene/SceneManager.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/system/TutorialManager.h"
#include "platform/Frame.h"
#include "platform/Log.h"
#include "platform/Program.h"
#include "utility/Scenes.h"

namespace ziz {

CONTENT_COMPONENT(BackKeyButton)

void BackKeyManager::OnCreate()
{
    GetFrame().onInput.Subscribe(*this, [this] {
        bool isPressed = false;
        std::erase_if(GetFrame().input, [&](InputEvent const& event) {
            bool const isBack = event.kind == InputKind::KeyDown && event.key == Key::Escape;
            isPressed |= isBack && !event.repeated;
            return isBack;
        });
        if (isPressed)
            Press();
    });
}

void BackKeyManager::SetHandler(Component& owner, BackKeyOrder order, Handler handler)
{
    std::erase_if(entries, [&](Entry const& entry) { return !entry.owner || (entry.owner == &owner && entry.order == order); });
    entries.push_back({owner, order, std::move(handler)});
}

/// During the lessons the player is led on, but from the title he may always leave.
static bool IsTaught()
{
    auto const* shown = SceneManager::Instance().Current();
    return TutorialManager::Instance().IsTeaching() && shown && shown->Identifier() != Scenes::Title;
}

bool BackKeyManager::IsBlocked() const
{
    return blocks > 0 || SceneManager::Instance().IsTransition() || Modules::BlockInputManager::Instance().IsBlocking() || IsTaught();
}

void BackKeyManager::Press()
{
    Log("----- エスケープが押された -----");
    if (IsBlocked())
        return Log("バックキー無効");
    if (Ask(BackKeyOrder::AboveWindows))
        return;

    auto* window = DialogManager::Instance().GetFrontWindow();
    auto const isShownButton = [](Entry const& entry) { return entry.order == BackKeyOrder::BackButton && entry.owner && entry.owner->IsActiveAndEnabled(); };
    Log("ダイアログが全面に出てい{}", window ? "る" : fmt::format("ない - 戻るボタン：{}", std::ranges::count_if(entries, isShownButton)));
    bool isUsed = window ? window->PushTargetButtonByBackKey()
                         : Ask(BackKeyOrder::Screen) || Ask(BackKeyOrder::BackButton) || Ask(BackKeyOrder::LastResort);
    static Task<> quitting;
    if (isUsed || !quitting.IsDone())  // a second one would find the time stopped, and leave it so
        return;
    Log("ゲーム終了確認ウィンドウ");
    quitting = AskToQuit();
}

bool BackKeyManager::Ask(BackKeyOrder order)
{
    auto asked = entries;    // a handler may change the list
    for (auto entry = asked.rbegin(); entry != asked.rend(); ++entry)
        if (entry->order == order && entry->owner && entry->owner->IsActiveAndEnabled() && entry->handler())
            return true;
    return false;
}

Task<> BackKeyManager::AskToQuit()
{
    TimeStop stop;
    auto answer = co_await DialogManager::OpenError<ConfirmWindow>("ゲームを終了しますか？");
    if (answer == WindowResult::Ok)
        Program::Quit();
}

void BackKeyButton::OnEnable()
{
    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::BackButton, [this] {
        auto* button = Object().Get<Button>();
        if (button)
            button->Click();
        return button != nullptr;
    });
}

}
