// Pictures on a canvas.
#pragma once

#include "platform/graphics/Sprite.h"
#include "platform/ui/Graphic.h"

namespace platform {

/// How much of it is shown at a fill amount below 1. The last two go around the centre, from the top.
ENUM(ImageFill, Whole, FromLeft, FromRight, FromBottom, FromTop, Clockwise, CounterClockwise)

/// Without a sprite it is a plain rectangle.
class Image : public Graphic
{
public:
    Image() { repeats = true; }

    std::shared_ptr<Sprite const> const& GetSprite() const { return sprite; }
    void SetSprite(std::shared_ptr<Sprite const> wanted);
    /// Shown in place of the sprite until it is set to none.
    void SetOverrideSprite(std::shared_ptr<Sprite const> wanted);

    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float amount) { Change(fillAmount, std::clamp(amount, 0.0f, 1.0f)); }
    void SetFill(ImageFill wanted) { Change(fill, wanted); }

    /// Keeps the picture's shape inside the rectangle.
    void SetPreserveAspect(bool wanted) { Change(preserveAspect, wanted); }
    void SetNativeSize();

    LayoutSize Measure(int axis) const override;

private:
    void Draw(DrawList& list, Rect const& area, Color const& shown) override;
    Sprite const* Shown() const { return replacement ? replacement.get() : sprite.get(); }
    void DrawPart(DrawList& list, Rect const& area, Color const& shown) const;
    void DrawPie(DrawList& list, Rect const& area, Color const& shown) const;

    std::shared_ptr<Sprite const> sprite, replacement;
    ImageFill fill = ImageFill::Whole;
    float fillAmount = 1;
    bool preserveAspect = false;
    bool covers = false;             ///< keeps the picture's shape and leaves nothing of the rectangle free

    FIELDS_AFTER(Graphic, Image, sprite, fill, fillAmount, preserveAspect, covers)
};

/// Shows a texture that changes, such as a movie, or a part of one.
class RawImage : public Graphic
{
public:
    std::shared_ptr<Texture> const& GetTexture() const { return texture; }
    void SetTexture(std::shared_ptr<Texture> wanted) { texture = std::move(wanted); }

    /// From (0, 0), its lower left corner, to (1, 1).
    Rect const& TextureRect() const { return part; }
    void SetTextureRect(Rect const& wanted) { part = wanted; }
    void SetNativeSize();

    LayoutSize Measure(int axis) const override;

private:
    void Draw(DrawList& list, Rect const& area, Color const& shown) override;
    std::shared_ptr<Texture> texture;
    Rect part{{0, 0}, {1, 1}};

    FIELDS_AFTER(Graphic, RawImage, texture, part)
};

}
