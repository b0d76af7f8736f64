#pragma once

#include "platform/ui/Widget.h"

namespace ziz {

/// Covers the whole canvas, wherever its parent lies and however small that is.
class FitForScreen : public Widget
{
private:
    void OnLateUpdate() override;
};

}
