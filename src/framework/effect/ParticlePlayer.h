// Plays all effects on its object and below it as one.
#pragma once

#include "framework/effect/EndAction.h"
#include "platform/Event.h"
#include "platform/world/Effect.h"

namespace Modules {

class ParticlePlayer : public Component
{
public:
    EndAction endAction = EndAction::None;
    float lifeTime = 0;                    ///< in seconds; 0 for as long as anything can be seen
    std::map<std::string, float> marks;    ///< what `onMark` tells, and after how many seconds

    /// Shows the object and begins anew. Ends with the effects, or with the next call.
    Task<> Play();
    /// Nothing more comes; what flies already lives on, and `Play` ends with it.
    void Stop();
    /// 1 is their own. With 0 they stand still.
    void SetSpeed(float speed);

    Event<std::string> onMark;
    Event<> onEnd;

private:
    void OnUpdate() override;
    std::vector<Effect*> Effects() const;
    bool IsOver() const;

    int plays = 0;
    float age = 0;
    bool isStopped = false;

    FIELDS(ParticlePlayer, endAction, lifeTime, marks)
};

}

namespace ziz { using Modules::ParticlePlayer; }
