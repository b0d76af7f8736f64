// The plane that widgets are drawn on, as large as the window.
#pragma once

#include "platform/ui/Widget.h"

namespace platform {

/// What layouts are made for.
constexpr glm::vec2 DesignSize{2436, 1125};

ENUM(ScaleMode,
    WithScreen,      ///< units grow with the window, so that the layout always has about the reference size
    Pixels)          ///< a unit is a pixel times `factor`

/// Which side of the window decides when its shape is not that of the reference size.
ENUM(ScreenMatch,
    WidthOrHeight,   ///< `match` says which: 0 is the width, 1 the height, between them a mix
    Expand,          ///< never less room than the reference size
    Shrink)          ///< never more

struct CanvasScaler
{
    ScaleMode mode = ScaleMode::WithScreen;
    glm::vec2 referenceResolution = DesignSize;
    ScreenMatch screenMatch = ScreenMatch::Expand;
    float match = 0;
    float factor = 1;

    /// Pixels for each unit.
    float FactorFor(glm::vec2 screen) const;

    FIELDS(CanvasScaler, mode, referenceResolution, screenMatch, match, factor)
};

/// A canvas below another one only keeps an order of its own.
class Canvas : public Widget
{
public:
    Canvas();
    ~Canvas() override;

    CanvasScaler scaler;         ///< of the topmost canvas
    int sortingOrder = 0;        ///< the higher ones are drawn and touched above the others
    bool overrideSorting = false;   ///< lets a canvas below another one use its own order
    bool fillsWindow = false;       ///< also where the others leave it free

    struct Shapes
    {
        float narrowest, widest;    ///< width by height
    };
    /// In a window of another shape canvases lie in the middle and leave the rest free; none lets them fill every window.
    static inline std::optional<Shapes> shapes;
    static Rect PlaceIn(glm::vec2 window);

    bool IsRoot() const;
    Canvas& Root();
    float ScaleFactor() const;
    /// In the window's pixels.
    Rect Area() const;

    /// All that are on and have an order of their own, back to front.
    static std::vector<Canvas*> Layers();

private:
    friend class RectTransform;

    void PlaceOnScreen() const;

    FIELDS(Canvas, scaler, sortingOrder, overrideSorting, fillsWindow)
};

}
