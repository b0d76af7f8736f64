// Arrows at the rim of the picture to whoever threatens the squad from where the player can't see him.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/Image.h"

namespace ziz::Battle {

class Threats : public HudView
{
public:
    /// He aims at someone of the squad, or stands close to the unit that is led: a blow falls soon after it is aimed.
    static bool Is(Enemy const& enemy, PlayerUnit const& led);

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
