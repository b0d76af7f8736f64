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

    /// The most that the game wants, and the share of the window's pixels that it wants drawn in each direction.
    static inline WorldQuality wanted;
    static inline float resolution = 1;
    /// What is drawn: less than wanted if this device is too slow for it.
    static WorldQuality Quality() { return wanted.Below(possible); }
    /// Tells how long a frame took that draws the world, and how long it may take.
    static void Measure(double seconds, double most);

private:
    static inline WorldQuality possible;

    void Draw(Camera const& camera, ScreenBuffers const& into, std::optional<glm::ivec2> window = {});

    std::unique_ptr<WorldRenderer> renderer;     ///< made for the first camera
    std::unique_ptr<ScreenBuffers> screen;
};

/// All that a camera sees now.
WorldPicture TakePicture(Camera const& camera);

}
