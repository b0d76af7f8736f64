#include "platform/graphics/Renderer.h"
#include "platform/graphics/GlyphCache.h"
#include "platform/graphics/TextureStore.h"

namespace platform {

static constexpr char VertexShader[] = R"(#version 300 es
layout(location = 0) in vec2 position;
layout(location = 1) in vec3 place;
layout(location = 2) in vec4 tint;
uniform vec2 frameSize;
out vec3 uv;
out vec4 color;
void main()
{
    gl_Position = vec4(position / frameSize * 2.0 - 1.0, 0.0, 1.0);
    uv = place;
    color = tint;
}
)";

static constexpr char FragmentShader[] = R"(#version 300 es
precision mediump float;
uniform mediump sampler2DArray pages;
uniform sampler2D picture;
in highp vec3 uv;
in vec4 color;
out vec4 result;
void main()
{
    result = color * (uv.z < 0.0 ? texture(picture, uv.xy) : texture(pages, uv));
}
)";

struct Renderer::Parts
{
    Atlas atlas;
    std::shared_ptr<TextureStore> textures = std::make_shared<TextureStore>(atlas);
    GlyphCache glyphs{atlas};
    DrawList list{*textures, glyphs};
    GlProgram program = MakeGlProgram(VertexShader, FragmentShader);
    GlVertexArray layout = MakeGlVertexArray();
    GlBuffer vertices = MakeGlBuffer();
    GlBuffer indices = MakeGlBuffer();
};

Renderer::Renderer() : parts(std::make_unique<Parts>())
{
    using Vertex = DrawList::Vertex;
    glBindVertexArray(parts->layout);
    glBindBuffer(GL_ARRAY_BUFFER, parts->vertices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, parts->indices);
    glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(Vertex), reinterpret_cast<void*>(offsetof(Vertex, position)));
    glVertexAttribPointer(1, 3, GL_FLOAT, false, sizeof(Vertex), reinterpret_cast<void*>(offsetof(Vertex, uv)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), reinterpret_cast<void*>(offsetof(Vertex, color)));
    for (uint32_t attribute : {0, 1, 2})
        glEnableVertexAttribArray(attribute);

    glUseProgram(parts->program);
    glUniform1i(glGetUniformLocation(parts->program, "pages"), 0);
    glUniform1i(glGetUniformLocation(parts->program, "picture"), 1);
}

Renderer::~Renderer() = default;

DrawList& Renderer::Begin(glm::ivec2 size)
{
    frameSize = size;
    parts->textures->Sweep();
    parts->glyphs.NextFrame();
    parts->list.Clear({{0, 0}, size});
    return parts->list;
}

FrameFigures Renderer::End(Color const& background)
{
    glViewport(0, 0, frameSize.x, frameSize.y);
    glClearColor(background.r, background.g, background.b, 1);
    glClear(GL_COLOR_BUFFER_BIT);

    DrawList const& list = parts->list;
    glBindVertexArray(parts->layout);
    glBindBuffer(GL_ARRAY_BUFFER, parts->vertices);
    glBufferData(GL_ARRAY_BUFFER, ptrdiff_t(list.vertices.size() * sizeof(DrawList::Vertex)), list.vertices.data(), GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, ptrdiff_t(list.indices.size() * sizeof(uint32_t)), list.indices.data(), GL_STREAM_DRAW);

    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glUseProgram(parts->program);
    glUniform2f(glGetUniformLocation(parts->program, "frameSize"), float(frameSize.x), float(frameSize.y));
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D_ARRAY, parts->atlas.Texture());
    glActiveTexture(GL_TEXTURE1);

    size_t begin = 0;
    for (auto const& batch : list.batches)
    {
        glBindTexture(GL_TEXTURE_2D, batch.texture);
        glDrawElements(GL_TRIANGLES, int(batch.indexEnd - begin), GL_UNSIGNED_INT, reinterpret_cast<void*>(begin * sizeof(uint32_t)));
        begin = batch.indexEnd;
    }
    glActiveTexture(GL_TEXTURE0);
    return {.drawCalls = int(list.batches.size()), .triangles = int(list.indices.size() / 3)};
}

Bitmap Renderer::Screenshot() const
{
    Bitmap frame(frameSize), upright(frameSize);
    glReadPixels(0, 0, frameSize.x, frameSize.y, GL_RGBA, GL_UNSIGNED_BYTE, frame.pixels.data());
    for (int y = 0; y < frameSize.y; ++y)
        std::memcpy(upright.At(0, y), frame.At(0, frameSize.y - 1 - y), size_t(frameSize.x) * 4);
    return upright;
}

}
