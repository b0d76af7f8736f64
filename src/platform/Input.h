// What the person at the screen does, as plain data: a window, a play script or a test makes these.
#pragma once

#include "Common.h"

#include <glm/vec2.hpp>

namespace platform {

enum class InputKind : uint8_t
{
    PointerDown, PointerMove, PointerUp,
    PointerCancel,   ///< the system took the pointer away: no click
    Wheel,
    KeyDown, KeyUp,
    Text,            ///< finished text, typed or from an input method
    Composition,     ///< unfinished text of an input method; empty when it ends
    FocusGained, FocusLost,
    Resize,
    Quit,
};

enum class Key : uint8_t
{
    Other, Escape, Enter, Tab, Space, Backspace, Delete, Left, Right, Up, Down, Home, End, PageUp, PageDown,
    A, C, V, X, Z, F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
};

struct InputEvent
{
    InputKind kind{};
    int pointer = 0;             ///< 0 is the first finger or the left button, 1 the next
    glm::vec2 position{0};       ///< in the window's pixels, from its lower left corner
    glm::vec2 wheel{0};          ///< steps; up and right are positive
    Key key{};
    bool shift = false;
    bool control = false;
    bool repeated = false;       ///< the key is being held
    std::string text;
    int caret = 0;               ///< characters of an unfinished text before its caret
};

}
