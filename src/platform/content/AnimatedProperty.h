// What animations and tweens can change of an object, by name.
#pragma once

#include "platform/Type.h"

#include <glm/vec4.hpp>

namespace platform {

class SceneObject;

struct AnimatedProperty
{
    std::string_view name;
    Type const* type;      ///< how many numbers it takes
    float rest;            ///< what a number is that isn't given
    glm::vec4 (*get)(SceneObject const& object);
    void (*set)(SceneObject& object, glm::vec4 const& value);
};

std::span<AnimatedProperty const> AnimatedProperties();
/// Null if there is none of this name.
AnimatedProperty const* FindAnimatedProperty(std::string_view name);

}
