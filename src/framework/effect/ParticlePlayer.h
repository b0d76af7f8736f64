// Plays all effects on its object and below it as one.
#pragma once

#include "framework/effect/EndAction.h"

namespace Modules {

class ParticlePlayer : public Component
{
public:
    EndAction endAction = EndAction::None;

    /// Shows the object and begins anew. Ends when nothing can be seen any more, or with the next call.
    Task<> Play();

private:
    int plays = 0;

    FIELDS(ParticlePlayer, endAction)
};

}

namespace ziz { using Modules::ParticlePlayer; }
