#include "platform/world/render/ScreenFinish.h"

#include "platform/world/render/Shaders.h"
#include "platform/world/render/WorldProgram.h"

namespace platform {

static glm::vec2 OnSquare(float x, float y) { return glm::vec2(x, y) * 2.f - 1.f; }

ScreenFinish::ScreenFinish()
    : bright(MakeWorldProgram(shaders::ScreenVertex, shaders::BrightFragment)), blur(MakeWorldProgram(shaders::ScreenVertex, shaders::BlurFragment)),
      finish(MakeWorldProgram(shaders::ScreenVertex, shaders::FinishFragment)), lens(MakeWorldProgram(shaders::ScreenVertex, shaders::LensFragment)), screen(1, 1, OnSquare)
{
}

void ScreenFinish::Draw(ScreenBuffers const& into, WorldPicture const& picture, std::optional<glm::ivec2> window) const
{
    bool const isFull = picture.hasSurroundings;
    auto const& [size, quality] = std::tie(into.size, into.quality);
    if (quality.samples > 0)
        CopyPixels(into.Scene(), size, quality.hasFinish ? into.flat.frame : into.result.frame, size);
    // Straight into the window where that can be: a copy waits for the last pixel.
    bool const isDirect = quality.hasFinish && window == size;
    if (quality.hasFinish)
    {
        glDisable(GL_DEPTH_TEST);
        if (!picture.lens.IsClear())
            LookThrough(picture.lens, into);
        AddGlow(into);
        DrawScreen(finish, isDirect ? 0 : into.result.frame, size, into.flat.texture);
        glEnable(GL_DEPTH_TEST);
    }
    if (isDirect)
        return;
    if (!quality.hasFinish || !isFull)
        SetAlpha(into, isFull);
    if (window)
        CopyPixels(into.result.frame, size, 0, *window);
}

void ScreenFinish::LookThrough(Lens const& wanted, ScreenBuffers const& into) const
{
    auto const turn = glm::radians(wanted.angle), aspect = float(into.size.x) / float(into.size.y);
    glm::vec2 const across(std::sin(turn) * aspect, std::cos(turn));
    glUseProgram(lens);
    glUniform4f(glGetUniformLocation(lens, "band"), across.x, across.y, glm::dot(across, glm::vec2(0.5f, wanted.middle)), wanted.band / 2);
    glUniform3f(glGetUniformLocation(lens, "bend"), wanted.blur * float(into.size.y) / 1080, wanted.waves, wanted.speed * 2 * std::numbers::pi_v<float>);
    glUniform4f(glGetUniformLocation(lens, "oval"), wanted.middle, wanted.roundness, aspect / std::max(wanted.breadth, 0.01f), wanted.isPreview);
    DrawScreen(lens, into.result.frame, into.size, into.flat.texture);
    CopyPixels(into.result.frame, into.size, into.flat.frame, into.size);
}

void ScreenFinish::AddGlow(ScreenBuffers const& into) const
{
    auto const& [first, second] = into.small;
    auto const draw = [&](uint32_t program, RenderTarget const& to, uint32_t from) { DrawScreen(program, to.frame, to.size, from); };
    draw(bright, first, into.flat.texture);
    auto const way = glGetUniformLocation(blur, "way");
    glUseProgram(blur);
    glUniform2f(way, 1.3f / float(first.size.x), 0);
    draw(blur, second, first.texture);
    glUniform2f(way, 0, 1.3f / float(first.size.y));
    draw(blur, first, second.texture);
    BindTexture(TextureSlot::Bloom, first.texture);
}

/// The picture's own alpha covers what is behind it on a canvas. Where nothing stands, light is all that it adds.
void ScreenFinish::SetAlpha(ScreenBuffers const& into, bool isFull) const
{
    glBindFramebuffer(GL_FRAMEBUFFER, into.result.frame);
    glColorMask(false, false, false, true);
    glClearColor(0, 0, 0, isFull);
    glClear(GL_COLOR_BUFFER_BIT);
    glDepthFunc(GL_GREATER);
    if (!isFull)
        DrawScreen(finish, into.result.frame, into.size, 0);
    glColorMask(true, true, true, true);
}

void ScreenFinish::DrawScreen(uint32_t program, uint32_t frame, glm::ivec2 size, uint32_t from) const
{
    glUseProgram(program);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glViewport(0, 0, size.x, size.y);
    BindTexture(TextureSlot::Map, from);
    screen.Draw();
}

}
