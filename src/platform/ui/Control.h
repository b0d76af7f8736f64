// Widgets that people work with.
#pragma once

#include "platform/ui/PointerEvents.h"
#include "platform/ui/Widget.h"

namespace platform {

class Control : public Widget
{
public:
    explicit Control(glm::vec2 size);
    ~Control() override;

    /// Makes what it needs to be seen if nobody gave it anything. The frame does so before it first shows it.
    void Dress();

protected:
    virtual void MakeLook() {}
    /// The groups around it began or stopped to let it take input.
    virtual void OnAllowed() {}

private:
    friend class CanvasWalk;

    void Prepare(bool allowed);

    bool isDressed = false;
    bool isAllowed = true;
};

}
