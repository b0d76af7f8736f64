// A flat piece of light or matter: muzzle flash, beam, spark, smoke, mark on the ground.
#pragma once

#include "platform/Enum.h"

#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace platform {

/// In the order of the shader that draws them.
ENUM(SpriteShape, Glow, Puff, Fire, Disc, Star, Spark, Bar, Bolt, Shard, Hex, Sight, Cross, Arrow, Slash, Fan, Trail)

/// As the shader reads it.
struct Sprite3D
{
    glm::vec3 position;
    float shape = 0;
    glm::vec3 along{0, 1, 0};    ///< half its length
    float open = 0;              ///< how much of its middle is gone
    glm::vec3 across{1, 0, 0};   ///< half its width
    float shine = 0;             ///< how much it glows, if there is bloom
    glm::vec4 color{1};          ///< covers what is behind it as far as alpha says, otherwise adds light
};

/// Drawn in this order.
struct SpriteList
{
    std::vector<Sprite3D> shades;    ///< dark places on the ground: round, and softer to their edge
    std::vector<Sprite3D> floor;
    std::vector<Sprite3D> air;
};

}
