// Brings textures into graphics memory when they are drawn, and frees what is no longer used.
#pragma once

#include "platform/graphics/Atlas.h"

namespace platform {

class Texture;
class TextureStore;

/// The room a texture takes. It is given back with the last one who holds it, if the store is still there.
class TexturePlace
{
public:
    explicit TexturePlace(std::weak_ptr<TextureStore> store) : store(std::move(store)) {}
    ~TexturePlace();
    TexturePlace(TexturePlace const&) = delete;

    TextureArea area;

private:
    friend class TextureStore;

    std::weak_ptr<TextureStore> store;
    uint64_t storeNumber = 0;
    AtlasRoom room;              ///< without a page if the texture is on its own
};

class TextureStore : public std::enable_shared_from_this<TextureStore>
{
public:
    /// Larger pictures get a texture of their own, which is drawn by a call of its own.
    static constexpr int LargestShared = 512;

    explicit TextureStore(Atlas& atlas);

    TextureArea const& AreaOf(Texture& texture);
    TextureArea const& WhitePixel() const { return atlas.WhitePixel(); }

    /// Frees what was let go: only between two frames, since a frame may still show it.
    void Sweep();

private:
    friend class TexturePlace;

    std::shared_ptr<TexturePlace const> Upload(Bitmap picture, bool isChanging);

    Atlas& atlas;
    uint64_t number;             ///< tells this store from those before it
    std::unordered_map<uint32_t, GlTexture> own;
    std::vector<uint32_t> unusedOwn;
    std::vector<AtlasRoom> unusedRooms;
};

}
