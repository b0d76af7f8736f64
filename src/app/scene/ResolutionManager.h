// Draws the world in 3D coarser on dense screens, where nobody sees it, for players who chose light graphics.
#pragma once

#include "utility/Singleton.h"

namespace ziz {

class ResolutionManager : public Extensions::Singleton<ResolutionManager>
{
public:
    float TargetDPI = 320;
    int DPIMode = 0;                 ///< 0 follows the player's graphics setting, 1 always draws coarser
    float screenDPI = 0;             ///< of the screen that the game began on

    /// `toNative` draws every pixel again. Nothing changes unless the player's setting asks for it, or `force`.
    void ChangeResolution(bool toNative, bool force, bool isConfig);

private:
    void OnCreate() override;
};

}
