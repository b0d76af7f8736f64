#include "scenes/boot/BootView.h"

#include "platform/Wait.h"
#include "platform/content/Tween.h"

namespace ziz {

Task<> BootView::SplashProcess()
{
    screenButton->onClick.Subscribe(*this, [this] { isTouched = true; });
    auto const shown = ShowAll();
    shown.EndWith(Token());  // with a touch, the title takes its place
    co_await Until([&] { return isTouched || shown.IsDone(); }, Token());
}

Task<> BootView::ShowAll()
{
    constexpr double before = 0.5;
    co_await Seconds(before, Token());
    for (auto const& logo : logoImages)
        co_await Show(*logo);
}

Task<> BootView::Show(CanvasGroup& logo)
{
    constexpr float coming = 1, going = 0.8f;
    constexpr double seen = 0.5;
    constexpr TweenOptions smoothly{.ease = Ease::OutQuad};
    logo.alpha = 0;
    logo.Object().SetActive(true);
    co_await FadeTo(logo.Object(), 1, coming, smoothly);
    co_await Seconds(seen, logo.Token());
    co_await FadeTo(logo.Object(), 0, going, smoothly);
    logo.Object().SetActive(false);
}

}
