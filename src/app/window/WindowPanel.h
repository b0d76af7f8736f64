// The look that all windows have in common: what the window says stands on one of these.
#pragma once

#include "platform/ui/Control.h"

namespace ziz {

class WindowPanel : public Control
{
public:
    WindowPanel() : Control({1400, 700}) {}

protected:
    void MakeLook() override;
};

}
