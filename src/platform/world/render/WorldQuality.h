// How much the world in 3D may cost.
#pragma once

namespace platform {

struct WorldQuality
{
    int samples = 0;             ///< smooth more than the finish does, for pictures that stand still
    int shadowSize = 2048;       ///< 0: none
    bool hasOutline = true;
    bool hasFinish = true;       ///< glow, smooth edges, dark corners
    float finePixel = 0.1f;     ///< a model whose pixels are broader shows no narrow edges

    bool operator==(WorldQuality const&) const = default;
};

}
