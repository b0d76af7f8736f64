#include "platform/world/render/WorldProgram.h"

namespace platform {

static constexpr std::pair<char const*, TextureSlot> samplers[] = {
    {"shadowMap", TextureSlot::ShadowMap}, {"nodes", TextureSlot::Nodes}, {"map", TextureSlot::Map},
    {"grain", TextureSlot::Grain}, {"bloom", TextureSlot::Bloom}, {"skyMap", TextureSlot::SkyMap}};

GlProgram MakeWorldProgram(std::string const& vertexShader, std::string const& fragmentShader)
{
    auto program = MakeGlProgram(vertexShader.c_str(), fragmentShader.c_str());
    glUniformBlockBinding(program, glGetUniformBlockIndex(program, "Frame"), 0);
    glUseProgram(program);
    for (auto const& [name, slot] : samplers)
        glUniform1i(glGetUniformLocation(program, name), int(slot));
    return program;
}

void BindTexture(TextureSlot slot, uint32_t texture)
{
    glActiveTexture(GL_TEXTURE0 + uint32_t(slot));
    glBindTexture(GL_TEXTURE_2D, texture);
    glActiveTexture(GL_TEXTURE0);
}

}
