// Pictures that can be drawn. They load without a window and reach the graphics memory when first drawn.
#pragma once

#include "platform/Geometry.h"
#include "platform/graphics/Bitmap.h"

namespace platform {

class TexturePlace;

/// The pixels of one picture. Small ones share pages, so that what shows them is drawn at once.
class Texture
{
public:
    explicit Texture(Bitmap picture);

    /// From a PNG file. If it is missing or broken, a chequered placeholder appears and one line in the log.
    explicit Texture(std::filesystem::path file);
    static std::shared_ptr<Texture> Load(std::filesystem::path const& file) { return std::make_shared<Texture>(file); }

    glm::ivec2 Size() const { return size; }
    bool IsPlaceholder() const { return isPlaceholder; }

    /// Shows other pixels from the next drawing on: for pictures that move.
    void Replace(Bitmap picture);
    bool IsChanging() const { return isChanging; }
    /// How often a picture that had stood still began to change.
    static uint32_t CountMoving();

private:
    friend class TextureStore;

    void Read();
    void Take(Bitmap picture);
    Bitmap TakePixels();

    glm::ivec2 size{0};
    std::filesystem::path file;      ///< where the pixels can be read again
    std::optional<Bitmap> pixels;    ///< dropped after the first drawing if there is a file
    std::shared_ptr<TexturePlace const> place;
    bool isPlaceholder = false;
    bool isChanging = false;
};

/// Widths of the edges that keep their size when a sprite is stretched.
struct Border
{
    float left = 0, bottom = 0, right = 0, top = 0;

    bool IsNone() const { return left == 0 && bottom == 0 && right == 0 && top == 0; }
    bool operator==(Border const&) const = default;

    FIELDS(Border, left, bottom, right, top)
};

/// A texture or a part of it, as a widget shows it.
class Sprite
{
public:
    explicit Sprite(std::shared_ptr<Texture> texture, Border border = {});
    Sprite(std::shared_ptr<Texture> texture, Rect part, Border border = {});

    /// With the border that the list of its folder gives it. The same one for as long as anybody shows it.
    static std::shared_ptr<Sprite const> Load(std::filesystem::path const& file);
    /// The chequered one.
    static std::shared_ptr<Sprite const> Missing();

    glm::vec2 Size() const { return part.Size() * glm::vec2(texture->Size()); }

    std::shared_ptr<Texture> texture;
    Rect part{{0, 0}, {1, 1}};       ///< of the texture, from its lower left corner (0, 0) to (1, 1)
    Border border;
};

}
