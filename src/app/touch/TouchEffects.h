// Small lights where the player touches the screen, and where he drags his finger.
#pragma once

#include "framework/effect/ParticlePlayer.h"
#include "platform/Input.h"
#include "utility/Singleton.h"

#include <deque>

namespace ziz {

class TouchEffects : public Extensions::Singleton<TouchEffects>
{
public:
    void Show() { canvas->SetActive(true); }
    void Hide() { canvas->SetActive(false); }

private:
    /// Copies of a layout that wait to be used again.
    struct Kind
    {
        std::string_view layout;
        std::deque<Ref<ParticlePlayer>> idle;
    };

    void OnCreate() override;
    void Follow(InputEvent const& event);
    void FollowDrag();
    Task<> Show(Kind& kind, glm::vec2 pixel);

    Ref<SceneObject> canvas;
    Kind touch{"touch/Touch", {}}, drag{"touch/Drag", {}};
    bool isDown = false;
    glm::vec2 now{0}, last{0};       ///< where the finger is, and was in the frame before
};

}
