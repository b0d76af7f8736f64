#include "scenes/title/DownloadShow.h"

#include "app/sound/Sound.h"
#include "framework/assets/ExternalResources.h"
#include "platform/Clock.h"
#include "platform/content/Tween.h"
#include "platform/ui/TouchEvents.h"
#include "ui/movie/MovieScreen.h"

namespace ziz {

CONTENT_COMPONENT(DownloadShow)

namespace {

constexpr float FadeSeconds = 0.5f;

std::string PictureAt(int index) { return fmt::format("Contents/Download/{:04}.png", index); }

}

Task<> DownloadShow::Run()
{
    Sound::StopBgm();
    co_await opening->Play(OpeningMovie).EndWith(Token());
    co_await FadeTo(cover->Object(), 1, FadeSeconds);
    Sound::Bgm(Sounds::Bgm_Title);
    opening->SetActive(false);
    Object().GetOrAdd<TouchEvents>().onClick.Subscribe(*this, [this](PointerEvent const&) { nextAt = 0; });
    FadeTo(cover->Object(), 0, FadeSeconds);
    co_await ShowPictures().EndWith(Token());
}

Task<> DownloadShow::ShowPictures()
{
    constexpr double seconds = 5.5;
    while (IsAlive())
    {
        ShowNext();
        nextAt = GetClock().unscaledTime + seconds;
        co_await Until([this] { return !IsAlive() || GetClock().unscaledTime >= nextAt; });
    }
}

/// After the last one comes the first.
void DownloadShow::ShowNext()
{
    if (!ExternalResources::ExistAsset(PictureAt(pictures)))
        pictures = 0;
    std::swap(shown, next);
    ExternalResources::Show(shown, PictureAt(pictures++)).Forget();
    FadeTo(shown->Object(), 1, FadeSeconds, {.ease = Ease::InQuart});
    FadeTo(next->Object(), 0, FadeSeconds, {.ease = Ease::InQuart});
}

}
