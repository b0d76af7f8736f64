#pragma once

#include "platform/ui/Graphic.h"

namespace Modules {

/// On a button that takes no touches while input is blocked. It works only where the manager's type is `Button`.
class ButtonInputBlockListener : public Component
{
private:
    void OnStart() override;
    void UpdateInputBlock(bool isBlocked);

    std::vector<Ref<Graphic>> covered;
};

}
