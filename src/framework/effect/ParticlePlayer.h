// Plays all effects on its object and below it as one.
#pragma once

#include "framework/effect/EndAction.h"
#include "platform/Event.h"
#include "platform/world/Effect.h"
#include "utility/Constants.h"

namespace Modules {

ENUM(MarkTrigger, Time, Birth, Alive, Death)

/// Told at a time, or as one of the effects begins, lives on or ends.
struct ParticleMark
{
    std::string message;
    MarkTrigger trigger = MarkTrigger::Time;
    float time = 0;                        ///< in seconds, once in each pass
    Ref<Effect> target;                    ///< whose birth, life or death it is

    FIELDS(ParticleMark, message, trigger, time, target)
};

class ParticlePlayer : public Component
{
public:
    EndAction endAction = EndAction::None;
    bool playsAtOnce = false;              ///< each time that it is shown
    bool play = false, pause = false;      ///< switches for layouts and animations, which may turn them at any time
    bool unscaled = false;                 ///< all of it runs on while the game's time stands still
    float lifeTime = 0;                    ///< in seconds; 0 for as long as anything can be seen
    std::vector<ParticleMark> marks;
    SortingLayer sortingLayer = SortingLayer::Default;  ///< of all its effects, from the next pass on

    /// Shows the object and begins anew, or joins what plays already. Ends with the effects, or as it is replaced.
    Task<> Play(bool restart = true);
    /// Nothing more comes; what flies already lives on, and a loop begins its next pass. At once, all is gone and `Play` ends.
    void Stop(bool atOnce = false);
    /// 1 is their own. With 0 they stand still.
    void SetSpeed(float speed);

    /// For those effects that have a `ParticlePlayerSortingOrder`.
    void SetSortingOrder(int order);
    int SortingOrder() const { return sortingOrder; }

    Event<std::string> onMark;
    Event<> onEnd;

private:
    void OnEnable() override;
    void OnDisable() override { Stop(true); }
    void OnUpdate() override;
    std::vector<Effect*> Effects() const;
    Task<> Run();
    void Begin();
    void TellMarks();
    bool IsOver() const;

    Task<> run;
    int plays = 0;
    int sortingOrder = 0;
    float age = 0;
    std::vector<Effect*> living;           ///< at the last look
    size_t childCount = 0;
    bool isStopped = false;
    bool hasPlay = false, hasPause = false;  ///< how the switches stood at the last look

    FIELDS(ParticlePlayer, endAction, playsAtOnce, play, pause, unscaled, lifeTime, marks, sortingLayer, sortingOrder)
};

/// Beside an effect in the world: how far above its player's order it is drawn.
class ParticlePlayerSortingOrder : public Component
{
public:
    void Set(int order);
    void Apply(int base) const;

private:
    int sortingOrder = 0;

    FIELDS(ParticlePlayerSortingOrder, sortingOrder)
};

}

namespace ziz { using Modules::ParticlePlayer; }
