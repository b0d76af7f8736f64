#include "scenes/download/DownloadView.h"

#include "app/sound/Sound.h"
#include "app/start/ContentsUpdateManager.h"
#include "framework/assets/ExternalResources.h"
#include "platform/Clock.h"
#include "ui/movie/MovieScreen.h"

namespace ziz {

CONTENT_COMPONENT(DownloadView)

namespace {

constexpr float fadeDuration = 0.5f;
constexpr double changeDuration = 5;

std::string PathOf(int index) { return fmt::format("Contents/Download/{:04}.png", index); }

}

void DownloadView::OnWake()
{
    known = DownloadPictures::Load(ContentPath("download/pictures.txt"));
    ContentsUpdateManager::Instance().onUpdateProgress.Subscribe(*this, [this](float share) { downloadProgressView->UpdateProgress(share); });
    screenButton->onClick.Subscribe(*this, [this] { nextAt = 0; });
}

Task<> DownloadView::FetchIllustrations()
{
    std::vector<Task<bool>> requests;
    for (size_t i = 0; i < known->pictures.size(); ++i)
        requests.push_back(ExternalResources::UpdateAsset(PathOf(int(i))));
    for (auto const& request : requests)
        co_await request;
}

Task<> DownloadView::ShowDownloadingContents()
{
    Sound::StopBgm();
    co_await movieImage->Play(OpeningMovie);
    co_await FadeTo(fadeImage->Object(), 1, fadeDuration);
    Sound::Bgm(Sounds::Bgm_Title);
    movieImage->SetActive(false);
    illustrationRoot->SetActive(true);
    FadeTo(fadeImage->Object(), 0, fadeDuration);
    co_await ShowDownloadingIllustration();
}

Task<> DownloadView::ShowDownloadingIllustration()
{
    while (IsAlive())
    {
        ShowNextIllustration();
        nextAt = GetClock().unscaledTime + fadeDuration + changeDuration;
        co_await Until([this] { return GetClock().unscaledTime >= nextAt; }, Token());
    }
}

/// After the last one comes the first. Each moves a little nearer while it is seen.
void DownloadView::ShowNextIllustration()
{
    constexpr float nearer = 1.05f;
    if (!ExternalResources::ExistAsset(PathOf(illustIndex)))
        illustIndex = 0;
    for (auto& motion : motions)
        motion.Stop();
    std::swap(illustration1Image, illustration2Image);
    auto& next = illustration1Image->Object();
    ExternalResources::Show(illustration1Image, PathOf(illustIndex)).Forget();
    ShowWords(size_t(illustIndex) < known->pictures.size() ? known->pictures[size_t(illustIndex)] : DownloadWords());
    next.transform.localScale = glm::vec3(1);
    motions = {FadeTo(next, 1, fadeDuration, {.ease = Ease::InQuart}),
               FadeTo(illustration2Image->Object(), 0, fadeDuration, {.ease = Ease::InQuart}),
               FadeTo(caption->Object(), 1, fadeDuration, {.delay = fadeDuration}),
               ScaleTo(next, glm::vec3(nearer), float(changeDuration) + 2 * fadeDuration, {.ease = Ease::OutQuad})};
    ++illustIndex;
}

void DownloadView::ShowWords(DownloadWords const& shown)
{
    who->SetText(shown.who);
    words->SetText(shown.text);
    caption->SetActive(!shown.text.empty());
    caption->alpha = 0;
}

}
