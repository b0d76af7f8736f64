// How much the world in 3D may cost.
#pragma once

#include <algorithm>

namespace platform {

struct WorldQuality
{
    float scale = 1;             ///< pixels drawn for each of the picture, in each direction
    int samples = 0;             ///< smooth more than the finish does, for pictures that stand still
    int shadowSize = 1536;       ///< 0: none
    bool hasOutline = true;
    bool hasFinish = true;       ///< glow, smooth edges, dark corners
    float finePixel = 0.1f;      ///< a model whose pixels are broader shows no narrow edges

    /// What costs no more than either.
    WorldQuality Below(WorldQuality const& other) const
    {
        return {std::min(scale, other.scale), std::min(samples, other.samples), std::min(shadowSize, other.shadowSize),
                hasOutline && other.hasOutline, hasFinish && other.hasFinish, std::min(finePixel, other.finePixel)};
    }

    bool operator==(WorldQuality const&) const = default;
};

}
