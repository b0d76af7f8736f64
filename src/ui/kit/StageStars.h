// Which of a stage's three stars the player has won.
#pragma once

#include "platform/content/Tween.h"

namespace ziz {

/// `kit/Stars3` is its look.
class StageStars : public Component
{
public:
    void Show(std::array<bool, 3> const& won);
    /// One after the other, unless they are lit already.
    void Light(std::array<bool, 3> const& won, float delay);

private:
    void LightUpTo(std::array<bool, 3> const& won, float count);

    std::optional<std::array<bool, 3>> shown;
    std::vector<Ref<SceneObject>> lit;
    Tween lighting;

    FIELDS(StageStars, lit)
};

}
