// The way of a blade, shown for a moment behind it.
#pragma once

#include "platform/SceneObject.h"
#include "platform/graphics/Color.h"
#include "platform/world/Layers.h"

namespace platform {

struct SpriteList;

/// It fades once the blade no longer cuts, and stands still with the blade. A blow that is broken off tells no end of it: it ends by itself.
class Trail : public Component, ListNode<class TrailChain>
{
public:
    glm::vec3 from{0, 0, 4}, to{0, 0, 12.8f};    ///< guard and tip, in the object's own space
    float seconds = 0.2f;                        ///< how long it can be seen
    Color color = White;

    void Cut(bool isOn);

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
    void Show(SpriteList& list) const;

    std::vector<Place> way;          ///< the latest place last
    bool isCutting = false;
    float cutsFor = 0;

    FIELDS(Trail, from, to, seconds, color)
};

}
