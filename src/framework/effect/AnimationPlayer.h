// Plays the states of the animator on its object when somebody asks for them.
#pragma once

#include "framework/effect/EndAction.h"

namespace Modules {

class AnimationPlayer : public Component
{
public:
    EndAction endAction = EndAction::None;

    /// Shows the object. Ends with the state, or when another one takes its place, which then decides what becomes of the
    /// object. `from` is 0 at the state's beginning and 1 at its end.
    Task<> Play(std::string state, float from = 0);

private:
    int plays = 0;

    FIELDS(AnimationPlayer, endAction)
};

}

namespace ziz { using Modules::AnimationPlayer; }
