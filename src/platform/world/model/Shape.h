// The shapes that models are built of, as their files describe them. See docs/content.md.
#pragma once

#include "platform/Enum.h"
#include "platform/Fields.h"
#include "platform/world/model/Solid.h"

namespace platform {

ENUM(Axis, X, Y, Z)

struct Shape
{
    virtual ~Shape() = default;
    /// From afar nobody sees narrow edges and how round it is.
    virtual Surface Make(bool isFar) const = 0;
    virtual FieldList GetFields() const = 0;

    glm::vec3 at{0}, turn{0}, scale{1};      ///< in its node; degrees
    std::string color = "main";              ///< of the model's paint, or one of its own
    bool mirror = false;                     ///< once more at -x
    std::string only;                        ///< "L" or "R": on one side alone

    FIELDS(Shape, at, turn, scale, color, mirror, only)
};

/// Null if this is no shape's name.
std::unique_ptr<Shape> NewShape(std::string_view name);

}
