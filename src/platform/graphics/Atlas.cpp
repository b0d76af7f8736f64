#include "platform/graphics/Atlas.h"

namespace platform {

/// One pixel more on every side keeps neighbours apart when a picture is scaled.
static Bitmap WithMargin(Bitmap const& picture, bool repeatsEdge)
{
    Bitmap wide(picture.size + 2);
    for (int y = 0; y < wide.size.y; ++y)
        for (int x = 0; x < wide.size.x; ++x)
        {
            int const fromX = std::clamp(x - 1, 0, picture.size.x - 1), fromY = std::clamp(y - 1, 0, picture.size.y - 1);
            if (repeatsEdge || (fromX == x - 1 && fromY == y - 1))
                std::memcpy(wide.At(x, y), picture.At(fromX, fromY), 4);
        }
    return wide;
}

Atlas::Atlas()
{
    AddPages(1);
    Bitmap dot({2, 2});
    std::ranges::fill(dot.pixels, 255);
    white = Add(dot, true).area;
}

AtlasRoom Atlas::Add(Bitmap const& picture, bool repeatsEdge)
{
    Bitmap const wide = WithMargin(picture, repeatsEdge);
    std::optional<glm::ivec2> corner;
    size_t page = 0;
    while (page < pages.size() && !(corner = pages[page].Add(wide.size)))
        ++page;
    if (!corner)
    {
        AddPages(int(page + 1) / 2);
        corner = pages[page].Add(wide.size);
    }

    glBindTexture(GL_TEXTURE_2D_ARRAY, texture);
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, corner->x, corner->y, int(page), wide.size.x, wide.size.y, 1,
                    GL_RGBA, GL_UNSIGNED_BYTE, wide.pixels.data());

    glm::vec2 const upperLeft = glm::vec2(*corner + 1) / float(PageSize), extent = glm::vec2(picture.size) / float(PageSize);
    return {.page = int(page), .corner = *corner,
            .area = {.page = float(page), .corner = {upperLeft.x, upperLeft.y + extent.y}, .size = {extent.x, -extent.y}}};
}

void Atlas::Remove(AtlasRoom const& room)
{
    pages[room.page].Remove(room.corner);
}

void Atlas::AddPages(int more)
{
    int const before = int(pages.size());
    pages.insert(pages.end(), more, ShelfPacker(PageSize));

    GlTexture wider = MakeGlTexture();
    glBindTexture(GL_TEXTURE_2D_ARRAY, wider);
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, 1, GL_RGBA8, PageSize, PageSize, int(pages.size()));
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);

    GlFramebuffer const copier = MakeGlFramebuffer();
    glBindFramebuffer(GL_READ_FRAMEBUFFER, copier);
    for (int page = 0; page < before; ++page)
    {
        glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, texture, 0, page);
        glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, page, 0, 0, PageSize, PageSize);
    }
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    texture = std::move(wider);
}

}
