// Pages of graphics memory that glyphs and small sprites share, so that one call draws them all.
#pragma once

#include "platform/graphics/Bitmap.h"
#include "platform/graphics/Gl.h"
#include "platform/graphics/ShelfPacker.h"

namespace platform {

/// Where a picture lies in a texture: (0, 0) is its lower left corner, (1, 1) its upper right.
struct TextureArea
{
    uint32_t texture = 0;        ///< 0 means the shared pages
    float page = 0;
    glm::vec2 corner{0};
    glm::vec2 size{1};

    glm::vec2 operator()(glm::vec2 uv) const { return corner + size * uv; }
};

struct AtlasRoom
{
    int page = -1;
    glm::ivec2 corner{0};
    TextureArea area;
};

class Atlas
{
public:
    static constexpr int PageSize = 2048;

    Atlas();

    /// Copies a premultiplied picture in; the pages grow as needed. An edge that repeats keeps its colour
    /// when the picture is stretched, any other fades out.
    AtlasRoom Add(Bitmap const& picture, bool repeatsEdge);
    void Remove(AtlasRoom const& room);

    uint32_t Texture() const { return texture; }
    TextureArea const& WhitePixel() const { return white; }

private:
    void AddPages(int more);

    std::vector<ShelfPacker> pages;
    GlTexture texture;
    TextureArea white;
};

}
