// OpenGL objects that free themselves. For the drawing code only: they need the window's context.
#pragma once

#include "Common.h"

#include <epoxy/gl.h>

namespace platform {

template <void (*Free)(uint32_t)>
class GlObject
{
public:
    GlObject() = default;
    explicit GlObject(uint32_t id) : id(id) {}
    GlObject(GlObject&& other) noexcept : id(std::exchange(other.id, 0)) {}
    GlObject& operator=(GlObject other) noexcept { std::swap(id, other.id); return *this; }
    ~GlObject() { if (id) Free(id); }

    operator uint32_t() const { return id; }

private:
    uint32_t id = 0;
};

void FreeGlBuffer(uint32_t id);
void FreeGlVertexArray(uint32_t id);
void FreeGlTexture(uint32_t id);
void FreeGlFramebuffer(uint32_t id);
void FreeGlProgram(uint32_t id);
void FreeGlRenderbuffer(uint32_t id);

using GlBuffer = GlObject<&FreeGlBuffer>;
using GlVertexArray = GlObject<&FreeGlVertexArray>;
using GlTexture = GlObject<&FreeGlTexture>;
using GlFramebuffer = GlObject<&FreeGlFramebuffer>;
using GlProgram = GlObject<&FreeGlProgram>;
using GlRenderbuffer = GlObject<&FreeGlRenderbuffer>;

GlBuffer MakeGlBuffer();
GlVertexArray MakeGlVertexArray();
GlTexture MakeGlTexture();
GlFramebuffer MakeGlFramebuffer();
GlRenderbuffer MakeGlRenderbuffer();

/// Raises an error with the compiler's message if a shader is wrong.
GlProgram MakeGlProgram(char const* vertexShader, char const* fragmentShader);

}
