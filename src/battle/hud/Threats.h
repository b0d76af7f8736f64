// Arrows at the rim of the picture to whoever aims at the squad from where the player can't see him.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/Image.h"

namespace ziz::Battle {

class Threats : public HudView
{
private:
    void OnShow() override { arrow->SetActive(false); }
    /// Cameras have moved by then.
    void OnLateUpdate() override;
    void Point(glm::vec3 from, glm::vec3 to);

    Ref<Image> arrow;                ///< what the others are copies of
    std::vector<Ref<Image>> arrows;
    size_t used = 0;                 ///< in this frame

    FIELDS(Threats, arrow)
};

}
