#include "ui/details/PreviewFilm.h"

namespace ziz {

CONTENT_COMPONENT(PreviewFilm)

void PreviewFilm::Show(std::string path)
{
    noFilm->SetActive(path.empty());
    if (path.empty() || shown == path)
        return;
    shown = path;
    film->Play(std::move(path), true).Forget();
}

}
