#include "battle/hud/StickView.h"

namespace ziz::Battle {

CONTENT_COMPONENT(StickView)

void StickView::OnUpdate()
{
    auto const* stick = battle ? battle->input.MoveStick() : nullptr;
    ring->SetActive(stick);
    if (!stick)
        return;
    auto const& area = *Object().transform.rect;
    auto const start = area.ToLocal(stick->start);
    auto away = area.ToLocal(stick->position) - start;
    float const reach = ring->Width() / 2, distance = glm::length(away);
    if (distance > reach)
        away *= reach / distance;
    ring->SetAnchoredPosition(start - area.LocalRect().Center());
    knob->SetAnchoredPosition(away);
}

}
