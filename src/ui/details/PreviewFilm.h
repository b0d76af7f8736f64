#pragma once

#include "framework/movie/MoviePlayer.h"

namespace ziz {

/// Shows again and again what a skill or a weapon does, or that there is no film of it. `kit/Film` is its look.
class PreviewFilm : public Component
{
public:
    /// Goes on with the film that is running, if it is the same.
    void Show(std::string path);

private:
    /// From the start, also when the player is back from another screen.
    void OnEnable() override { Begin(); }
    void OnDisable() override { playing.Cancel(); }
    void Begin();
    Task<> Play();

    std::string shown;
    Task<> playing;
    Ref<MoviePlayer> film;
    Ref<SceneObject> noFilm;

    FIELDS(PreviewFilm, film, noFilm)
};

}
