// Asks what happens with the squad that stands where the chosen one was sent.
#pragma once

#include "platform/ui/Button.h"
#include "rules/map/MapHost.h"

namespace ziz {

class MapSwap : public Component
{
public:
    /// Beside the other squad's place.
    Task<Simulation::SwapAnswer> Ask(glm::vec2 place, int other);

private:
    Ref<RectTransform> panel;
    Ref<Button> m_PositionChangeButton, m_UnitSelectionButton;

    FIELDS(MapSwap, panel, m_PositionChangeButton, m_UnitSelectionButton)
};

}
