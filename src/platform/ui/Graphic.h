// Something to look at: the base of pictures and texts.
#pragma once

#include "platform/graphics/DrawList.h"
#include "platform/ui/CanvasWalk.h"
#include "platform/ui/Layout.h"

namespace platform {

/// An object shows one graphic; more go on children of their own.
class Graphic : public Widget
{
public:
    Graphic();
    ~Graphic() override;

    Color const& GetColor() const { return color; }
    void SetColor(Color const& wanted) { color = wanted; }
    float Alpha() const { return color.a; }
    void SetAlpha(float alpha) { color.a = alpha; }

    /// Whether touches end here instead of reaching what is behind.
    bool IsTouchable() const { return touchable; }
    void SetTouchable(bool wanted) { touchable = wanted; }

    /// Whether it adds its light to what is behind it.
    void SetGlowing(bool wanted) { Change(glows, wanted); }

    /// Multiplies the colour for a while, as a pressed button does. Copies don't take it over.
    Color const& Tint() const { return tint; }
    void SetTint(Color const& wanted) { tint = wanted; }

    /// `point` is in the rectangle's own space.
    virtual bool IsHit(glm::vec2 point) const { return rect.LocalRect().Contains(point); }

    /// Draws it anew in the next frame. Graphics that set `repeats` must do so whenever they look different.
    void Redraw() { isStale = true; }

    void Show(DrawList& list, WidgetState const& state);

    virtual LayoutSize Measure(int) const { return {}; }

protected:
    /// In the rectangle's own space; `shown` is its colour with everything that changes it.
    virtual void Draw(DrawList& list, Rect const& area, Color const& shown) = 0;

    /// Gives a setting another value and shows it. False if it had that value.
    template <class T>
    bool Change(T& setting, std::type_identity_t<T> wanted)
    {
        if (setting == wanted)
            return false;
        setting = std::move(wanted);
        Redraw();
        return true;
    }

    /// Lets a frame take over what the one before drew, unless place, size, colour or Redraw tell otherwise.
    bool repeats = false;

private:
    /// All that decides how it looks, but for the graphic's own settings.
    struct Look
    {
        WidgetState state;
        Rect area;
        Color color;

        bool operator==(Look const&) const = default;
    };

    Color color = White;
    Color tint = White;
    bool touchable = true;
    bool glows = false;

    bool isStale = true;
    Look lastLook;
    DrawPiece piece;

    FIELDS(Graphic, color, touchable, glows)
};

}
