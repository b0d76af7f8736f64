#include "platform/graphics/Atlas.h"

namespace platform {

/// One pixel more on every side keeps neighbours apart when a picture is scaled.
static Bitmap WithMargin(Bitmap const& picture, bool repeatsEdge)
{
    Bitmap wide(picture.size + 2);
    size_t const row = size_t(picture.size.x) * 4;
    for (int y = 0; y < picture.size.y; ++y)
        std::memcpy(wide.At(1, y + 1), picture.At(0, y), row);
    if (!repeatsEdge)
        return wide;

    for (int y = 1; y <= picture.size.y; ++y)
    {
        std::memcpy(wide.At(0, y), wide.At(1, y), 4);
        std::memcpy(wide.At(picture.size.x + 1, y), wide.At(picture.size.x, y), 4);
    }
    std::memcpy(wide.At(0, 0), wide.At(0, 1), row + 8);
    std::memcpy(wide.At(0, picture.size.y + 1), wide.At(0, picture.size.y), row + 8);
    return wide;
}

constexpr int UsualPages = 4;  // what most screens need: more of them later cost some frames

/// Into the bound texture. The quick way is not on every device.
static void CopyPages(uint32_t from, int count)
{
    constexpr int size = Atlas::PageSize;
    if (static bool const canCopy = epoxy_has_gl_extension("GL_EXT_copy_image"); canCopy)
    {
        GLint to = 0;
        glGetIntegerv(GL_TEXTURE_BINDING_2D_ARRAY, &to);
        return glCopyImageSubDataEXT(from, GL_TEXTURE_2D_ARRAY, 0, 0, 0, 0, uint32_t(to), GL_TEXTURE_2D_ARRAY, 0, 0, 0, 0, size, size, count);
    }
    GlFramebuffer const copier = MakeGlFramebuffer();
    glBindFramebuffer(GL_READ_FRAMEBUFFER, copier);
    for (int page = 0; page < count; ++page)
    {
        glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, from, 0, page);
        glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, page, 0, 0, size, size);
    }
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
}

Atlas::Atlas()
{
    AddPages(UsualPages);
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

    if (before > 0)
        CopyPages(texture, before);
    texture = std::move(wider);
}

}
