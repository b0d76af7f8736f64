#include "ui/kit/StageStars.h"

namespace ziz {

CONTENT_COMPONENT(StageStars)

void StageStars::Show(std::array<bool, 3> const& won)
{
    shown = won;
    lighting.Stop();
    LightUpTo(won, float(lit.size()));
}

void StageStars::Light(std::array<bool, 3> const& won, float delay)
{
    constexpr float each = 0.15f;
    if (won == shown)
        return;
    Show({});
    shown = won;
    lighting = TweenValue(*this, 0, float(lit.size()), each * float(lit.size()), [this, won](float count) { LightUpTo(won, count); }, {.delay = delay});
}

void StageStars::LightUpTo(std::array<bool, 3> const& won, float count)
{
    for (size_t i = 0; i < lit.size(); ++i)
        lit[i]->SetActive(won.at(i) && float(i) < count);
}

}
