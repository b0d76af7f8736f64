// The plain look of controls that nobody dressed: dark blue panels, white text, large enough for a thumb.
#pragma once

#include "platform/graphics/Sprite.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace platform::Look {

inline constexpr Color Accent{0.13f, 0.46f, 0.80f, 1};       ///< what can be pressed
inline constexpr Color Panel{0.10f, 0.14f, 0.20f, 1};        ///< what holds other things
inline constexpr Color Groove{0.22f, 0.28f, 0.36f, 1};       ///< where something moves or is typed
inline constexpr Color Hint{1, 1, 1, 0.5f};

/// White shapes to be coloured.
std::shared_ptr<Sprite const> const& RoundedBox();
std::shared_ptr<Sprite const> const& RoundedLine();          ///< for what is thin
std::shared_ptr<Sprite const> const& Disc();
std::shared_ptr<Sprite const> const& CheckMark();
std::shared_ptr<Sprite const> const& DownArrow();

/// A child that fills its parent.
RectTransform& AddFilling(SceneObject& parent, std::string name);
Image& AddImage(SceneObject& parent, std::string name, std::shared_ptr<Sprite const> const& sprite, Color const& color);
/// One line that shrinks rather than leave its parent.
Text& AddLabel(SceneObject& parent, std::string text);

/// Puts a picture on the object itself, unless it shows something already.
void GiveBackground(SceneObject& object, std::shared_ptr<Sprite const> const& sprite, Color const& color);

}
