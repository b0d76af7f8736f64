#pragma once

#include "platform/SceneObject.h"

namespace platform {

/// Whether `object` is `above` or lies anywhere below it. False without an object.
inline bool IsBelow(SceneObject const* object, SceneObject const& above)
{
    while (object && object != &above)
        object = object->Parent();
    return object;
}

}
