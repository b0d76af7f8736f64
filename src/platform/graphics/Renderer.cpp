#include "platform/graphics/Renderer.h"
#include "platform/graphics/GlyphCache.h"
#include "platform/graphics/ScreenBlur.h"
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

static constexpr char PagesShader[] = R"(#version 300 es
precision mediump float;
uniform mediump sampler2DArray pages;
in highp vec3 uv;
in vec4 color;
out vec4 result;
void main()
{
    result = color * texture(pages, uv);
}
)";

static constexpr char PictureShader[] = R"(#version 300 es
precision mediump float;
uniform sampler2D picture;
in highp vec3 uv;
in vec4 color;
out vec4 result;
void main()
{
    result = color * texture(picture, uv.xy, -0.5);    // sharp down to half its size
}
)";

struct Renderer::Parts
{
    void Upload();
    void IndexQuads(size_t count);
    void DrawBatches(glm::vec2 frameSize);

    Atlas atlas;
    std::shared_ptr<TextureStore> textures = std::make_shared<TextureStore>(atlas);
    GlyphCache glyphs{atlas};
    DrawList list{*textures, glyphs};
    GlProgram forPages = MakeGlProgram(VertexShader, PagesShader);
    GlProgram forPicture = MakeGlProgram(VertexShader, PictureShader);
    GlVertexArray layout = MakeGlVertexArray();
    GlBuffer vertices = MakeGlBuffer();
    GlBuffer indices = MakeGlBuffer();
    size_t indexedQuads = 0;
    ScreenBlur blur;
};

/// Each quad is two triangles; the list only ever grows.
void Renderer::Parts::IndexQuads(size_t count)
{
    if (count <= indexedQuads)
        return;

    indexedQuads = count * 2;
    std::vector<uint32_t> list;
    for (uint32_t first = 0; first < indexedQuads * 4; first += 4)
        list.insert(list.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, ptrdiff_t(list.size() * sizeof(uint32_t)), list.data(), GL_STATIC_DRAW);
}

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

FrameFigures Renderer::End(std::optional<Color> const& background)
{
    glViewport(0, 0, frameSize.x, frameSize.y);
    if (background)
    {
        glClearColor(background->r, background->g, background->b, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }

    parts->Upload();
    parts->DrawBatches(frameSize);
    return {.drawCalls = int(parts->list.batches.size()), .quads = int(parts->list.quads.size())};
}

void Renderer::Parts::Upload()
{
    glBindVertexArray(layout);
    glBindBuffer(GL_ARRAY_BUFFER, vertices);
    glBufferData(GL_ARRAY_BUFFER, ptrdiff_t(list.quads.size() * sizeof(DrawList::Quad)), list.quads.data(), GL_STREAM_DRAW);
    IndexQuads(list.quads.size());
}

void Renderer::Parts::DrawBatches(glm::vec2 frameSize)
{
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    for (uint32_t program : {uint32_t(forPages), uint32_t(forPicture)})
    {
        glUseProgram(program);
        glUniform2f(glGetUniformLocation(program, "frameSize"), frameSize.x, frameSize.y);
    }

    glBindTexture(GL_TEXTURE_2D_ARRAY, atlas.Texture());
    for (size_t i = 0; i < list.batches.size(); ++i)
    {
        auto const& [texture, begin] = list.batches[i];
        size_t const end = i + 1 < list.batches.size() ? list.batches[i + 1].begin : list.quads.size();
        glUseProgram(texture ? forPicture : forPages);
        glBindTexture(GL_TEXTURE_2D, texture == ScreenBlur::Texture ? blur.Take(glm::ivec2(frameSize)) : texture);
        glDrawElements(GL_TRIANGLES, int(end - begin) * 6, GL_UNSIGNED_INT, reinterpret_cast<void*>(begin * 6 * sizeof(uint32_t)));
    }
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
