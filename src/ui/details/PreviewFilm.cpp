#include "ui/details/PreviewFilm.h"

namespace ziz {

CONTENT_COMPONENT(PreviewFilm)

void PreviewFilm::Show(std::string path)
{
    if (std::exchange(shown, path) == path)
        return;
    noFilm->SetActive(path.empty());
    film->Stop();
    if (!path.empty())
        Play(std::move(path)).Forget();
}

/// It only ends by itself if it can't be played.
Task<> PreviewFilm::Play(std::string path)
{
    co_await film->Play(path, true);
    if (IsAlive() && shown == path)
        noFilm->SetActive(true);
}

}
