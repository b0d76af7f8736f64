// Which of a stage's three stars the player has won.
#pragma once

#include "platform/SceneObject.h"

namespace ziz {

/// `kit/Stars3` is its look.
class StageStars : public Component
{
public:
    void Show(std::array<bool, 3> const& won);

private:
    std::vector<Ref<SceneObject>> lit;

    FIELDS(StageStars, lit)
};

}
