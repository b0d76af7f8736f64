#include "battle/hud/ReloadGauge.h"

namespace ziz::Battle {

CONTENT_COMPONENT(ReloadGauge)

void ReloadGauge::ShowReloadGauge(bool isShown)
{
    gauge->SetActive(isShown);
    SetReloadTimeRatio(0);
}

void ReloadGauge::SetReloadTimeRatio(float share)
{
    for (size_t i = 0; i < segments.size(); ++i)
        segments[i]->SetColor(*ParseColor(float(i + 1) <= share * float(segments.size()) ? "lamp" : "night"));
}

void ReloadGauge::OnLateUpdate()
{
    constexpr float height = 19;
    auto const* leader = battle && gauge->Object().IsActive() ? battle->units->PosessedUnit() : nullptr;
    if (leader)
        gauge->SetAnchoredPosition(PointOf(leader->Position() + glm::vec3(0, height, 0)));
}

}
