#include "ui/Banners.h"

#include "app/sound/SoundUtility.h"
#include "platform/Clock.h"
#include "platform/graphics/Color.h"
#include "platform/ui/Canvas.h"

namespace ziz {

void Banners::OnWake()
{
    button->onClick.Subscribe(*this, [this] { onChosen.Send(shown); });
}

void Banners::OnEnable()
{
    pages->SetActive(banners.size() > 1);
    StartRoutine(TurnByItself()).Forget();
}

void Banners::Show(std::vector<std::string> const& paths, Source source)
{
    SetActive(!paths.empty());
    pages->SetActive(IsActiveAndEnabled() && paths.size() > 1);
    if (std::ranges::equal(paths, banners, {}, {}, &Banner::path))
        return;
    gliding.Stop();
    banners.clear();
    for (auto const& path : paths)
        banners.push_back({path, nullptr});
    shown = 0;
    offset = 0;
    Turn(0);
    for (auto const& path : paths)
        Load(source, path).EndWith(Token()).Forget();
}

Task<> Banners::Load(Source source, std::string path)
{
    auto const loaded = co_await source(path);
    for (auto& banner : banners)
        if (banner.path == path)
            banner.picture = loaded;
    if (!banners.empty())
        Place(offset);
}

Task<> Banners::TurnByItself()
{
    constexpr double interval = 5;
    turnedAt = GetClock().unscaledTime;
    while (true)
    {
        co_await Until([this] { return banners.size() > 1 && !isHeld && GetClock().unscaledTime - turnedAt >= interval; });
        Turn(1);
    }
}

void Banners::Turn(int by)
{
    constexpr float seconds = 0.4f;
    turnedAt = GetClock().unscaledTime;
    if (banners.empty())
        return;
    shown = At(by);
    ShowPages();
    gliding = TweenValue(*this, offset + float(by), 0, seconds, [this](float aside) { Place(aside); }, {.ease = Ease::OutCubic, .unscaled = true});
}

void Banners::Place(float wanted)
{
    offset = wanted;
    int const side = offset > 0 ? -1 : 1;
    Put(*picture, shown, offset);
    Put(*neighbour, At(side), offset + float(side));
}

void Banners::Put(Image& image, size_t index, float aside) const
{
    image.SetSprite(banners[index].picture);
    image.SetEnabled(banners[index].picture && std::abs(aside) < 1);
    image.rect.shift.x = aside * rect.Width();
}

void Banners::ShowPages()
{
    constexpr float litZoom = 1.5f;
    while (pages->GetChildren().size() < banners.size())
        Instantiate(*pages->GetChildren().front(), pages.Get());
    for (size_t i = 0; auto const& dot : pages->GetChildren())
    {
        dot->SetActive(i < banners.size());
        dot->Get<Image>()->SetColor(ParseColor(i == shown ? "lamp" : "mist").value());
        dot->transform.rect->zoom = i == shown ? litZoom : 1;
        ++i;
    }
}

/// What became a drag is no touch.
void Banners::OnBeginDrag(PointerEvent& event)
{
    event.clicked = nullptr;
    isHeld = banners.size() > 1;
    gliding.Stop();
}

void Banners::OnDrag(PointerEvent& event)
{
    if (!isHeld)
        return;
    auto const* canvas = rect.GetCanvas();
    Place(std::clamp(offset + event.delta.x / (canvas ? canvas->ScaleFactor() : 1) / rect.Width(), -1.f, 1.f));
}

void Banners::OnEndDrag(PointerEvent&)
{
    constexpr float enough = 0.15f;
    if (!std::exchange(isHeld, false))
        return;
    int const by = offset < -enough ? 1 : offset > enough ? -1 : 0;
    if (by != 0)
        SoundUtility::PlaySE(SEType::Touch);
    Turn(by);
}

}
