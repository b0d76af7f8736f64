// Looks at the world from its object, forward. Pixels are the window's, from its lower left corner, as everywhere.
#pragma once

#include "platform/Geometry.h"
#include "platform/SceneObject.h"
#include "platform/world/CameraPicture.h"
#include "platform/world/Layers.h"
#include "platform/world/render/Lens.h"
#include "platform/world/stage/StageData.h"

namespace platform {

struct Ray
{
    glm::vec3 from;
    glm::vec3 way;                   ///< 1 long
};

class Camera : public Component
{
public:
    int order = 0;                   ///< the higher ones draw over the others
    LayerMask layers;
    float fieldOfView = 40;          ///< degrees from the lower edge to the upper one
    float near = 2, far = 2500;
    float shadowReach = 140;         ///< how far away there are shadows: the nearer, the finer
    Lens lens;
    std::shared_ptr<CameraPicture> target;       ///< none is the window
    std::shared_ptr<StageData const> stage;      ///< light and ground of its own, in place of the Stage's
    bool hasSurroundings = true;     ///< sky and ground; without them what is empty stays clear
    std::map<size_t, float> seenThrough;         ///< of the stage's props, by their places in its list: how much of them covers

    /// The first that draws into the window; null if there is none.
    static Camera* Main();

    /// Where a point of the world appears, and how far ahead of the camera it is: behind it that is below 0.
    /// `rect.ToLocal(pixel)` is the same point in a widget.
    glm::vec3 ToPixel(glm::vec3 point) const;
    Ray ThroughPixel(glm::vec2 pixel) const;

    /// All that are on, in the order in which they draw.
    static std::vector<Camera*> All();
    /// Those that see at least one of these layers.
    static std::vector<Camera*> ThatSee(LayerMask const& seen);

    glm::mat4 View() const;
    glm::mat4 Projection() const;
    glm::vec2 Size() const;          ///< of what it draws into

private:
    void OnEnable() override;
    void OnDisable() override;

    FIELDS(Camera, order, fieldOfView, near, far, shadowReach, lens, stage, hasSurroundings)
};

}
