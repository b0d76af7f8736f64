#include "platform/graphics/TextureStore.h"
#include "platform/graphics/Sprite.h"

namespace platform {

static void Premultiply(Bitmap& picture)
{
    for (size_t i = 0; i < picture.pixels.size(); i += 4)
    {
        uint8_t* const pixel = &picture.pixels[i];
        if (pixel[3] == 255)
            continue;
        for (int channel = 0; channel < 3; ++channel)
            pixel[channel] = uint8_t((pixel[channel] * pixel[3] + 127) / 255);
    }
}

/// With smaller versions of itself, to look good when it is shown small.
static GlTexture MakeOwnTexture(Bitmap const& picture, bool hasVersions)
{
    GlTexture texture = MakeGlTexture();
    int const levels = hasVersions ? 1 + int(std::log2(std::max(picture.size.x, picture.size.y))) : 1;
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexStorage2D(GL_TEXTURE_2D, levels, GL_RGBA8, picture.size.x, picture.size.y);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, picture.size.x, picture.size.y, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    if (hasVersions)
        glGenerateMipmap(GL_TEXTURE_2D);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, hasVersions ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return texture;
}

TexturePlace::~TexturePlace()
{
    auto const alive = store.lock();
    if (!alive)
        return;
    if (room.page < 0)
        alive->unusedOwn.push_back(area.texture);
    else
        alive->unusedRooms.push_back(room);
}

static uint64_t NextStoreNumber()
{
    static uint64_t last = 0;
    return ++last;
}

TextureStore::TextureStore(Atlas& atlas) : atlas(atlas), number(NextStoreNumber()) {}

TextureArea const& TextureStore::AreaOf(Texture& texture)
{
    if (!texture.place || texture.place->storeNumber != number)
        texture.place = Upload(texture.TakePixels(), texture.IsChanging());
    return texture.place->area;
}

std::shared_ptr<TexturePlace const> TextureStore::Upload(Bitmap picture, bool isChanging)
{
    Premultiply(picture);
    auto place = std::make_shared<TexturePlace>(weak_from_this());
    place->storeNumber = number;
    if (std::max(picture.size.x, picture.size.y) <= LargestShared)
    {
        place->room = atlas.Add(picture, true);
        place->area = place->room.area;
        return place;
    }

    GlTexture texture = MakeOwnTexture(picture, !isChanging);
    uint32_t const id = texture;
    place->area = {.texture = id, .corner = {0, 1}, .size = {1, -1}};
    own.emplace(id, std::move(texture));
    return place;
}

void TextureStore::Sweep()
{
    for (uint32_t id : std::exchange(unusedOwn, {}))
        own.erase(id);
    for (auto const& room : std::exchange(unusedRooms, {}))
        atlas.Remove(room);
}

}
