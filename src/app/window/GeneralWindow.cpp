#include "app/window/GeneralWindow.h"

#include "app/cover/LoadingIcon.h"
#include "app/motion/Motion.h"
#include "app/window/DialogManager.h"
#include "framework/application/BlockInput.h"
#include "platform/content/ContentFile.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Look.h"
#include "platform/ui/UIBlurImage.h"

namespace ziz {

CONTENT_COMPONENT(ResultButton)

void ResultButton::OnWake()
{
    Object().GetOrAdd<Button>().onClick.Subscribe(*this, [this] {
        if (auto* window = Object().GetInParents<GeneralWindow>())
            window->Press(code);
    });
}

/// Nothing behind a window can be touched, and nothing there is worth reading.
void GeneralWindow::OnWake()
{
    Look::GiveBackground(Object(), Sprite::Load(ContentPath("parts/dimmer.png")), White);
    if (Object().Get<Graphic>()->Alpha() <= 0)
        return;
    auto& blur = Object().AddChild("background").Add<UIBlurImage>();
    blur.rect.FillParent();
    blur.Object().SetSiblingIndex(0);
}

/// It goes with whoever waits for its answer.
Task<WindowResult> GeneralWindow::Run(std::function<Task<>()> prepare)
{
    bool isShown = co_await ShowPrepared(std::move(prepare));
    if (!isShown)
        co_return WindowResult::Cancel;
    LoadInside().Forget();
    try
    {
        auto result = co_await answer;
        co_await NextFrame();
        co_return result;
    }
    catch (Cancelled const&)
    {
        Close();
        throw;
    }
}

Task<bool> GeneralWindow::ShowPrepared(std::function<Task<>()> prepare)
{
    Modules::BlockInput block;
    Object().SetActive(false);
    try
    {
        co_await prepare();
    }
    catch (Cancelled const&)
    {
        Close();
        throw;
    }
    catch (...)
    {
        LogException(std::current_exception(), Object().name);
        Close();
        co_return false;
    }
    if (isClosed)
        co_return true;
    Object().SetActive(true);
    Motion::Open(Object());
    SoundUtility::PlaySE(showSeType);
    co_return true;
}

Task<> GeneralWindow::LoadInside()
{
    auto const loading = Load().EndWith(Token());
    std::optional<LoadingIconScope> icon;
    if (!loading.IsDone())
        icon.emplace();
    co_await loading;
}

void GeneralWindow::Press(WindowResult code)
{
    if (isClosed)
        return;
    if (DialogManager::ForceCansel)
        code = WindowResult::Cancel;
    SoundUtility::PlaySE(ButtonSE(code));
    OnPressed(code);
}

void GeneralWindow::OnPressed(WindowResult code)
{
    Report(code);
    Close();
}

SEType GeneralWindow::ButtonSE(WindowResult code) const
{
    switch (code)
    {
    case WindowResult::Ok: return SEType::Confirm;
    case WindowResult::Cancel: return SEType::Reject;
    case WindowResult::Ignore:
    case WindowResult::Retry:
    case WindowResult::Transition:
    case WindowResult::ReturnTitle:
    case WindowResult::Exchange: return SEType::Touch;
    default: return SEType::None;
    }
}

void GeneralWindow::Report(WindowResult code)
{
    onResult.Send(code);
    answer.Set(code);
}

/// Nobody can touch it any more, and soon nobody sees it.
void GeneralWindow::Close()
{
    if (IsAlive() && !std::exchange(isClosed, true))
        Leave(Object()).Forget();
}

Task<> GeneralWindow::Leave(Ref<SceneObject> window)
{
    if (window->IsActive())
        co_await Motion::Close(*window);
    if (window)
        window->Destroy();
}

/// The only button, the first of several that all say Ok, or the one to cancel.
bool GeneralWindow::PushTargetButtonByBackKey()
{
    auto buttons = Object().GetAllInChildren<ResultButton>();
    if (buttons.empty() || !OperationPermit())
        return false;

    auto says = [](WindowResult code) { return [code](auto const* button) { return button->code == code; }; };
    bool isAnyRight = buttons.size() == 1 || std::ranges::all_of(buttons, says(WindowResult::Ok));
    auto chosen = isAnyRight ? buttons.begin() : std::ranges::find_if(buttons, says(WindowResult::Cancel));
    if (chosen == buttons.end())
        return false;
    Press((*chosen)->code);
    return true;
}

void GeneralWindow::ChangeWorks(int by)
{
    works += by;
    Object().GetOrAdd<CanvasGroup>().interactable = works == 0;
}

}
