// Draws what all cameras see, once a frame, behind the canvases.
#pragma once

#include "platform/world/render/WorldQuality.h"

#include <glm/vec2.hpp>
#include <memory>

namespace platform {

class Camera;
class WorldRenderer;
struct ScreenBuffers;
struct WorldPicture;

class WorldFrame
{
public:
    WorldFrame();
    ~WorldFrame();

    /// False if no camera draws into the window.
    bool Draw(glm::ivec2 window);

    static inline WorldQuality quality;
    /// Tells how long a frame took that draws the world. If frames are too slow, the quality goes down a step.
    static void Measure(double seconds);

private:
    void Draw(Camera const& camera, ScreenBuffers const& into);

    std::unique_ptr<WorldRenderer> renderer;     ///< made for the first camera
    std::unique_ptr<ScreenBuffers> screen;
};

/// All that a camera sees now.
WorldPicture TakePicture(Camera const& camera);

}
