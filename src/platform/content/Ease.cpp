#include "platform/content/Ease.h"

#include <numbers>

namespace platform {

namespace {

using Curve = float (*)(float time);

/// The "In" form of each curve; the others are made of it.
constexpr Curve curves[] = {
    [](float time) { return 1 - std::cos(time * std::numbers::pi_v<float> / 2); },
    [](float time) { return time * time; },
    [](float time) { return time * time * time; },
    [](float time) { return time * time * time * time; },
    [](float time) { return time * time * (2.70158f * time - 1.70158f); }};

enum { In, Out, InOut, FormCount };

}

float Eased(Ease ease, float time)
{
    if (ease == Ease::Hold)
        return time < 1 ? 0.f : 1.f;
    if (ease == Ease::Linear)
        return time;

    int index = int(ease) - int(Ease::InSine);
    auto curve = curves[index / FormCount];
    switch (index % FormCount)
    {
    case In: return curve(time);
    case Out: return 1 - curve(1 - time);
    default: return time < 0.5f ? curve(time * 2) / 2 : 1 - curve(2 - time * 2) / 2;
    }
}

}
