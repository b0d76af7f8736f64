#include "battle/hud/BarrierGauge.h"

namespace ziz::Battle {

CONTENT_COMPONENT(BarrierGauge)

void BarrierGauge::Show(bool isShown)
{
    if (!isShown)
        return Break().Forget();
    if (std::exchange(isBroken, false) || !Object().IsActiveSelf())
        animator->Play("PilotIdle");
    SetActive(true);
}

void BarrierGauge::Set(float share)
{
    float const before = fill->FillAmount();
    fill->SetFillAmount(share);
    if (share <= 0)
        Break().Forget();
    else if (share < before && !isBroken)
        animator->Play("BarrierGaugeHit");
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
