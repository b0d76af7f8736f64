// The way of a blade, shown for a moment behind it.
#pragma once

#include "platform/SceneObject.h"
#include "platform/graphics/Color.h"
#include "platform/world/Layers.h"

namespace platform {

struct SpriteList;

/// It is gone as soon as `Cut(false)` says so. The blow that is broken off tells no end of it: it ends by itself, and fades.
class Trail : public Component, ListNode<class TrailChain>
{
public:
    glm::vec3 from{0, 0, 4}, to{0, 0, 12.8f};    ///< guard and tip, in the object's own space
    float seconds = 0.2f;                        ///< how long it can be seen
    Color color = White;

    float delay = 0;                 ///< after the blade has begun to cut
    float longest = 2.5f;            ///< seconds after which it ends by itself
    float startSpeed = 0;            ///< of a blade that begins by itself, in units a second; 0: only if it is told to
    float endSpeed = 0;              ///< below which it ends by itself; 0: never
    float length = 0;                ///< that can be seen at most; 0: all
    float fading = 0;                ///< seconds in which the whole of it fades in the end; 0: its tail shrinks
    // From the tail to the blade, evenly
    std::vector<float> widths{1};
    std::vector<Color> colors;       ///< none: `color`

    void Cut(bool isOn);
    /// Stands still in the air, or goes on.
    void Hold(bool wanted) { isHeld = wanted; }

    static void ShowAll(SpriteList& list, LayerMask layers);

private:
    struct Place
    {
        double time;
        glm::vec3 from, to;
    };

    void OnEnable() override;
    void OnDisable() override;
    void OnLateUpdate() override;
    Place Now() const;
    void CutBySpeed(Place const& now);
    void Grow(Place const& now);
    void Shrink();
    void Show(SpriteList& list) const;

    std::vector<Place> way;          ///< the latest place last
    bool isCutting = false, isHeld = false;
    float cutsFor = 0;
    float faded = 0;
    float speed = 0;
    glm::vec3 lastTip{0};

    FIELDS(Trail, from, to, seconds, color, delay, longest, startSpeed, endSpeed, length, fading, widths, colors)
};

}
