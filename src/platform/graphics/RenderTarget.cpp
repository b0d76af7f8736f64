#include "platform/graphics/RenderTarget.h"

namespace platform {

RenderTarget::RenderTarget(glm::ivec2 size, uint32_t format) : size(size), texture(MakeGlTexture()), frame(MakeGlFramebuffer())
{
    bool const isDepth = format == GL_DEPTH_COMPONENT16;
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, format, size.x, size.y);
    for (auto const side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
    for (auto const filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
    if (isDepth)
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glFramebufferTexture2D(GL_FRAMEBUFFER, isDepth ? GL_DEPTH_ATTACHMENT : GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
}

void CopyPixels(uint32_t from, glm::ivec2 size, uint32_t to, glm::ivec2 wanted)
{
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, wanted.x, wanted.y, GL_COLOR_BUFFER_BIT, size == wanted ? GL_NEAREST : GL_LINEAR);
}

}
