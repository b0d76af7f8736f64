// Changes one value over time: FadeTo(panel, 0, 0.3f, {.ease = Ease::OutQuad}). It ends with its object.
#pragma once

#include "platform/SceneObject.h"
#include "platform/content/Ease.h"

#include <glm/vec4.hpp>

namespace platform {

struct TweenOptions
{
    Ease ease = Ease::Linear;
    float delay = 0;
    int rounds = 1;                ///< 0 goes on until it is stopped
    bool isBackAndForth = false;   ///< every second round runs backwards
    bool unscaled = false;         ///< runs on while the game's time stands still
};

/// A running change. Await it to go on after its end, whatever ended it.
class Tween
{
public:
    Tween() = default;
    /// Calls `set` each frame with the share of the way, from 0 to 1.
    Tween(Managed& owner, float seconds, TweenOptions const& options, std::function<void(float)> set);

    bool IsRunning() const { return !task.IsDone(); }
    void SetPaused(bool paused);
    void Restart();
    /// Leaves the value as it is.
    void Stop();
    /// Gives the value that it has in the end.
    void Complete();

    auto operator co_await() const { return task.operator co_await(); }

private:
    struct State;
    static Task<> Run(std::shared_ptr<State> state);

    std::shared_ptr<State> state;
    Task<> task;
};

Tween TweenValue(Managed& owner, float from, float to, float seconds, std::function<void(float)> set, TweenOptions const& options = {});

/// Of everything below it if the object has a group.
Tween FadeTo(SceneObject& object, float alpha, float seconds, TweenOptions const& options = {});
/// In its parent.
Tween MoveTo(SceneObject& object, glm::vec3 position, float seconds, TweenOptions const& options = {});
Tween ScaleTo(SceneObject& object, glm::vec3 scale, float seconds, TweenOptions const& options = {});
Tween ColorTo(SceneObject& object, glm::vec4 const& color, float seconds, TweenOptions const& options = {});

}
