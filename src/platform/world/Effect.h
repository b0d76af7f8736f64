// What shoots, burns and bursts, played at its object. The files in content/world/effects describe it.
#pragma once

#include "platform/SceneObject.h"
#include "platform/graphics/Color.h"

namespace platform {

class Effect : public Component, ListNode<class EffectChain>
{
public:
    std::string name;                ///< in content/world/effects
    Color tint = White;
    bool playsAtOnce = true;         ///< as soon as the object is active

    /// From the beginning. After a pause it goes on.
    void Play();
    void Pause();
    /// Nothing more comes; what flies already lives on.
    void Stop();
    /// Everything goes at once.
    void Clear();

    /// While anything of it can still be seen or is to come.
    bool IsAlive() const;

private:
    friend class EffectPool;

    void OnEnable() override;
    void OnDisable() override;

    double age = 0;
    double length = 0;
    bool isPaused = false;

    FIELDS(Effect, name, tint, playsAtOnce)
};

}
