// The ground of a stage for a developer to walk on, to see how it, its light and what moves there look.
#pragma once

#include "platform/Component.h"
#include "platform/Input.h"

#include <set>

namespace ziz::devkit {

/// The arrows drive a machine, the left mouse button fires, the right one paints the ground before it, and Enter plays the next of all effects
/// there. Space lets an alien come until its plan ends, Backspace sends the first one away, and Delete all. Another machine walks round the middle.
class TestField : public Component
{
public:
    /// The screen is hidden until the back key ends it.
    static void Open(SceneObject& screen, std::string const& stage);

private:
    struct Shot
    {
        Ref<SceneObject> object;
        float flown = 0;
    };

    void Start(SceneObject& screen, std::string const& stage);
    void OnUpdate() override;
    void Hear(InputEvent const& event);
    void Drive(float seconds);
    void Fire(float seconds);
    void MoveShots(float seconds);
    void PlayAhead(std::string_view effect, float scale = 1);
    void PlayNextEffect();
    void LetAlienCome();

    Ref<SceneObject> hidden, craft, walker;
    std::set<Key> held;
    bool isFiring = false;
    float speed = 0, turn = 0, untilShot = 0;
    std::vector<Shot> shots;
    size_t nextEffect = 0;
    std::vector<Ref<SceneObject>> aliens;
};

}
