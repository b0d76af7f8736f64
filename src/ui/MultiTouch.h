#pragma once

#include "platform/ui/UiInput.h"

namespace ziz {

/// While one exists, a second finger counts too.
class MultiTouch
{
public:
    MultiTouch() { UiInput::Get().multiTouch = ++users > 0; }
    ~MultiTouch() { UiInput::Get().multiTouch = --users > 0; }
    MultiTouch(MultiTouch const&) = delete;
    MultiTouch& operator=(MultiTouch const&) = delete;

private:
    static inline int users = 0;
};

}
