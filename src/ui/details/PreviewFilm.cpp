#include "ui/details/PreviewFilm.h"

namespace ziz {

CONTENT_COMPONENT(PreviewFilm)

void PreviewFilm::Show(std::string path)
{
    if (std::exchange(shown, path) != path && IsActiveAndEnabled())
        Begin();
}

void PreviewFilm::Begin()
{
    noFilm->SetActive(shown.empty());
    playing.Cancel();
    film->Stop();
    if (!shown.empty())
        playing = Play();
}

/// It only ends by itself if it can't be played.
Task<> PreviewFilm::Play()
{
    co_await film->Play(shown, true);
    noFilm->SetActive(true);
}

}
