#include "battle/hud/ReloadGauge.h"

namespace ziz::Battle {

CONTENT_COMPONENT(ReloadGauge)

void ReloadGauge::OnLateUpdate()
{
    auto const* led = battle ? battle->units->PosessedUnit() : nullptr;
    float const share = led ? led->Gauges().reload : 1;
    gauge->SetActive(share < 1);
    for (size_t i = 0; i < segments.size(); ++i)
        segments[i]->SetColor(*ParseColor(float(i + 1) <= share * float(segments.size()) ? "lamp" : "night"));
}

}
