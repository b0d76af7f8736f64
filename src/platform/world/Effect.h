// What shoots, burns and bursts, played at its object. The files in content/world/effects describe it.
#pragma once

#include "platform/SceneObject.h"
#include "platform/graphics/Color.h"
#include "platform/world/Layers.h"

namespace platform {

class EffectRun;
struct EffectKind;
struct SpriteList;

class Effect : public Component, ListNode<class EffectChain>
{
public:
    Effect();
    ~Effect() override;

    std::string name;                ///< in content/world/effects
    Color tint = White;
    bool playsAtOnce = true;         ///< as soon as the object is active
    bool unscaled = false;           ///< runs on while the game's time stands still
    float speed = 1;
    int sortingLayer = 0;            ///< the higher ones are drawn above the others, however far away
    int sortingOrder = 0;            ///< so too within a layer

    /// From the beginning. After a pause it goes on.
    void Play();
    /// As if it had played for these seconds more.
    void Skip(float seconds) { age += seconds; }
    void Pause();
    /// What plays now stands still, or goes on.
    void Hold(bool isHeld) { isPaused = isHeld && kind; }
    /// Nothing more comes; what flies already lives on.
    void Stop();
    /// Everything goes at once.
    void Clear();

    /// While anything of it can still be seen or is to come.
    bool IsAlive() const;
    /// Seconds since it began, at its own speed.
    float Age() const { return age; }
    /// In seconds; none if it plays until it is stopped.
    std::optional<float> Length() const;

    /// All that a camera sees, by their order and from far to near. What belongs to a canvas is no part of the world.
    static void ShowAll(SpriteList& list, glm::vec3 eye, LayerMask layers);
    void Show(SpriteList& list, glm::mat4 const& place, glm::vec3 eye);

private:
    void OnEnable() override;
    void OnDisable() override;
    void Step(float seconds);

    EffectKind const* kind = nullptr;        ///< none while it doesn't play
    std::unique_ptr<EffectRun> run;          ///< made when someone looks
    float age = 0;
    float end = 0;
    int number = 0;
    bool isPaused = false;

    FIELDS(Effect, name, tint, playsAtOnce, unscaled)
};

}
