#include "ui/Banners.h"

#include "framework/assets/ExternalResources.h"
#include "platform/Clock.h"
#include "platform/graphics/Color.h"

namespace ziz {

void Banners::OnWake()
{
    swipe->onSwipeLeft.Subscribe(*this, [this] { Turn(1); });
    swipe->onSwipeRight.Subscribe(*this, [this] { Turn(-1); });
    button->onClick.Subscribe(*this, [this] { onChosen.Send(shown); });
}

void Banners::Show(std::vector<std::string> wanted)
{
    pictures = std::move(wanted);
    shown = 0;
    SetActive(!pictures.empty());
    pages->SetActive(pictures.size() > 1);
    Turn(0);
}

Task<> Banners::TurnByItself()
{
    constexpr double interval = 5;
    while (true)
    {
        co_await RealSeconds(interval);
        if (GetClock().unscaledTime - turnedAt >= interval)
            Turn(1);
    }
}

void Banners::Turn(int by)
{
    if (pictures.empty())
        return;
    auto const count = pictures.size();
    shown = (shown + count + size_t(by)) % count;
    turnedAt = GetClock().unscaledTime;
    ExternalResources::Show(picture, pictures[shown]).Forget();
    for (size_t i = 0; auto const& dot : pages->GetChildren())
    {
        dot->SetActive(i < count);
        dot->Get<Image>()->SetColor(ParseColor(i == shown ? "lamp" : "mist").value());
        ++i;
    }
}

}
