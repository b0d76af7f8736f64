#pragma once

#include "framework/movie/MoviePlayer.h"
#include "platform/ui/Image.h"

namespace ziz {

/// Fills the screen during a large download: the opening, then pictures that a touch turns. `title/DownloadShow` is its look.
class DownloadShow : public Component
{
public:
    /// Goes on until the object ends.
    Task<> Run();

private:
    Task<> ShowPictures();
    void ShowNext();

    Ref<MoviePlayer> opening;
    Ref<Image> shown, next, cover;
    int pictures = 0;      ///< that were shown
    double nextAt = 0;     ///< when the present one has been seen long enough

    FIELDS(DownloadShow, opening, shown, next, cover)
};

}
