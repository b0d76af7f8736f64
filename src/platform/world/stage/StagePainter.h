// Paints a stage's ground and sky, once when it is first shown.
#pragma once

#include "platform/graphics/Bitmap.h"
#include "platform/world/stage/StageData.h"

namespace platform {

struct StagePictures
{
    Bitmap ground;           ///< from its edge at -x -z; alpha says how little it mirrors the sky
    Bitmap grain;
    Bitmap sky;              ///< around, and up from the horizon
};

StagePictures PaintStage(StageData const& stage);

}
