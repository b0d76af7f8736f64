// The programs that draw the world share the values of a frame, and find their textures at the same places.
#pragma once

#include "platform/graphics/Gl.h"

namespace platform {

enum class TextureSlot { ShadowMap, Nodes, Map, Grain, Bloom, SkyMap };

GlProgram MakeWorldProgram(std::string const& vertexShader, std::string const& fragmentShader);
void BindTexture(TextureSlot slot, uint32_t texture);

}
