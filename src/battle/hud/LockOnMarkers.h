// Who is aimed at: by the led unit, and by skills and extended weapons.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz::Battle {

/// One frame around a target, with the number of shots that are aimed at it.
class LockOnMarker : public Component
{
public:
    void Show(glm::vec2 point, Color const& color, int shots);
    /// `share` of its time has passed since the hit.
    void ShowHit(glm::vec2 point, float share);

private:
    Ref<Image> frame;
    Ref<SceneObject> badge;
    Ref<Text> count;

    FIELDS(LockOnMarker, frame, badge, count)
};

class LockOnMarkers : public HudView
{
private:
    void OnShow() override { marker->SetActive(false); }
    /// Cameras have moved by then.
    void OnLateUpdate() override;
    /// Whom the led unit fights.
    void ShowSingle();
    void ShowRange(bool isInRange);
    void Show(std::span<LockOn const> locks, Color const& color);
    LockOnMarker& Next();

    Ref<Image> single;
    Ref<LockOnMarker> marker;        ///< what the others are copies of
    std::vector<Ref<LockOnMarker>> markers;
    size_t used = 0;                 ///< in this frame
    std::optional<bool> wasInRange;  ///< none without such a target

    FIELDS(LockOnMarkers, single, marker)
};

}
