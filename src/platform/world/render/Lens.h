// What a camera's lens does to the picture. As it stands here, nothing.
#pragma once

#include "platform/Fields.h"

namespace platform {

struct Lens
{
    float blur = 0;              ///< of what lies above and below a band, in pixels of a picture 1080 high
    float middle = 0.5f;         ///< of the band: 0 is the picture's lower edge
    float band = 0.3f;           ///< how much of the height stays sharp
    float angle = 0;             ///< degrees by which the band is turned
    float roundness = 0;         ///< above 0 an oval stays sharp instead: 2 is an ellipse, more is squarer
    float breadth = 1;           ///< of the oval, as a share of its height
    bool isPreview = false;      ///< shows in red what is blurred
    float waves = 0;             ///< how far they bend the picture, as a share of its height
    float speed = 0.25f;         ///< of the waves: how often they come back in a second

    bool IsClear() const { return blur <= 0 && waves <= 0; }

    FIELDS(Lens, blur, middle, band, angle, roundness, breadth, isPreview, waves, speed)
};

}
