// What a machine is doing, in the battle's own time: it goes on without a picture, too.
#pragma once

#include "platform/content/Animator.h"

namespace ziz::Battle {

/// The states of a machine's model, read once.
std::shared_ptr<AnimatorController const> MotionsOf(std::string_view model);
/// The file of a model. Its name comes from a table, and leads nowhere else.
std::filesystem::path ModelFile(std::string_view model);

class Motion
{
public:
    /// By the states that a file of content/world/motions describes.
    explicit Motion(std::shared_ptr<AnimatorController const> states) : states(std::move(states)) {}

    /// What is seen of it from now on.
    void Show(Animator& wanted);

    /// Hears the timed events of states.
    std::function<void(AnimationEvent const&)> onEvent;

    /// From the beginning.
    void Play(std::string_view state, float pace = 1);
    /// The state for this kind of weapon, if there is one, unless it plays already.
    void Keep(std::string_view state, int weaponKind, float pace = 1);
    void SetPace(float wanted);
    void Step(float seconds);
    /// Stands as it is, or goes on.
    void Freeze(bool isFrozen);
    bool IsFrozen() const { return isFrozen; }

    std::string_view Name() const { return state ? std::string_view(state->name) : std::string_view(); }
    std::string_view Tag() const { return state ? std::string_view(state->tag) : std::string_view(); }
    bool IsOver() const { return !state || (!state->loop && time >= state->length); }
    bool IsLoop() const { return state && state->loop; }
    float Length() const { return state ? state->length : 0; }
    /// How far one round of a walk goes.
    float Stride() const { return state ? state->stride : 0; }
    bool Has(std::string_view name) const { return states && states->Find(name); }

private:
    void UpdatePicture() const;

    std::shared_ptr<AnimatorController const> states;
    AnimatorState const* state = nullptr;
    Ref<Animator> picture;
    double time = 0;
    float pace = 1;
    int changes = 0;                 ///< to notice that a handler has begun another state
    bool isFrozen = false;
};

}
