#include "battle/hud/BarrierGauge.h"

namespace ziz::Battle {

CONTENT_COMPONENT(BarrierGauge)

void BarrierGauge::Set(float wanted)
{
    float const before = std::exchange(share, wanted);
    if (before == share)
        return;
    fill->SetFillAmount(share);
    if (share <= 0)
        return Break().Forget();
    bool const isNew = before <= 0;
    isBroken = false;
    SetActive(true);
    if (isNew || share < before)
        animator->Play(isNew ? "PilotIdle" : "BarrierGaugeHit");
}

/// A new barrier meanwhile keeps the gauge.
Task<> BarrierGauge::Break()
{
    if (!Object().IsActiveSelf() || std::exchange(isBroken, true))
        co_return;
    co_await animator->PlayToEnd("BarrierGaugeLost");
    if (isBroken)
        SetActive(false);
}

}
