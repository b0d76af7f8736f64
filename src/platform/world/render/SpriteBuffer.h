// Flat pieces that one call draws. The vertex shader knows by gl_VertexID which corner it has.
#pragma once

#include "platform/graphics/Gl.h"
#include "platform/world/render/Sprite3D.h"

namespace platform {

class SpriteBuffer
{
public:
    SpriteBuffer();

    void Fill(std::initializer_list<std::vector<Sprite3D> const*> lists);
    void Draw() const;

private:
    void Index(size_t count);

    GlVertexArray array = MakeGlVertexArray();
    GlBuffer corners = MakeGlBuffer(), indices = MakeGlBuffer();
    std::vector<Sprite3D> filled;        ///< four times each: to draw one square again and again takes longer
    size_t indexed = 0;
};

}
