#pragma once

#include "platform/graphics/Gl.h"

#include <glm/vec2.hpp>

namespace platform {

/// Points on a plane in rows, joined by triangles.
class Grid
{
public:
    /// `place` gets the shares of the way along a row and across the rows.
    Grid(int columns, int rows, glm::vec2 (*place)(float, float));

    void Draw() const;

private:
    GlVertexArray array = MakeGlVertexArray();
    GlBuffer points = MakeGlBuffer(), indices = MakeGlBuffer();
    int size;
};

}
