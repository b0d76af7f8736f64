// Plays the states of the animator on its object when somebody asks for them.
#pragma once

#include "framework/effect/EndAction.h"
#include "platform/content/Animator.h"

namespace Modules {

class AnimationPlayer : public Component
{
public:
    EndAction endAction = EndAction::None;

    /// Shows the object. Ends with the state, as soon as somebody hides the object, or when another state takes its place, which
    /// then decides what becomes of the object. `from` is 0 at the state's beginning and 1 at its end.
    Task<> Play(std::string state, float from = 0, int onLayer = 0);
    /// Shows the end of what plays, at once. Nothing becomes of the object.
    void Stop();
    bool IsPlaying() const { return isPlaying; }

    Event<> onBegin;               ///< each time that the state begins
    Event<> onEnd;                 ///< it has ended by itself

private:
    Ref<Animator> animator;
    int plays = 0, layer = 0;
    bool isPlaying = false;

    FIELDS(AnimationPlayer, endAction)
};

}

namespace ziz { using Modules::AnimationPlayer; }
