#include "app/scene/ResolutionManager.h"

#include "platform/graphics/Window.h"
#include "platform/world/WorldFrame.h"

namespace ziz {

void ResolutionManager::OnCreate()
{
    screenDPI = Window::DotsPerInch();
}

void ResolutionManager::ChangeResolution(bool toNative, bool force, bool isConfig)
{
    if (!force && (DPIMode != 0 || !isConfig))
        return;
    if (toNative)
        WorldFrame::resolution = 1;
    else if (screenDPI > TargetDPI)
        WorldFrame::resolution = TargetDPI / screenDPI;
}

}
