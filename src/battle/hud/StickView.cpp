#include "battle/hud/StickView.h"

#include "data/local/UserConfigData.h"
#include "framework/store/LocalDataModel.h"

namespace ziz::Battle {

CONTENT_COMPONENT(StickView)

void StickView::OnUpdate()
{
    if (!battle)
        return;
    auto& input = battle->input;
    auto const config = LocalDataModel::Get<LocalData::UserConfigData>();
    input.isStickMode = battle->camera->IsThirdPerson() && config->battle3DCameraUseStick && !battle->setup.isIntroBattle;
    input.deadZone = float(config->battle3DCameraMoveStickDeadZone);
    auto const* stick = battle->units->IsAnyoneSelectRegion() || battle->time.IsPausedFor(PauseReason::Avoidance) ? nullptr : input.MoveStick();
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
