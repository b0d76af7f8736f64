// Where friends and enemies are around the led unit.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/Image.h"

namespace ziz::Battle {

class Radar : public HudView
{
private:
    void OnShow() override;
    void OnLateUpdate() override;
    /// size: 1 is the usual one.
    void Mark(glm::vec3 place, Color const& color, float size = 1, bool isDangerous = false);
    /// From the middle, as a share of what the radar reaches; up is where the player looks.
    glm::vec2 PlaceOf(glm::vec3 place) const;

    Ref<SceneObject> leader;
    Ref<Image> dot;                  ///< what the others are copies of
    std::vector<Ref<Image>> dots;
    size_t used = 0;                 ///< in this frame
    glm::vec3 middle{0};
    float heading = 0;               ///< radians, clockwise from forward

    FIELDS(Radar, leader, dot)
};

}
