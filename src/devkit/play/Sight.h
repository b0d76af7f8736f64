// What the player sees. Play scripts find by it what they name.
#pragma once

#include "platform/Geometry.h"

namespace ziz::devkit {

/// A text, in the window's pixels.
struct SeenText
{
    std::string text;
    std::string name;     ///< of its object
    Rect place;
    bool canBeTouched;    ///< nothing stands in front of it
    bool isFieldName;     ///< its layout has nothing for a field, which so says what the program calls it
};

std::vector<SeenText> VisibleTexts();

/// Whole texts come before parts of texts, and those before names of objects. `which` counts from 1.
std::optional<Rect> FindPlace(std::string const& wanted, size_t which = 1, bool toTouch = false);

/// Whether `tap` would find it now.
bool CanBeTouched(std::string const& wanted);

}
