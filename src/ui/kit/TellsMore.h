#pragma once

#include "platform/ui/Button.h"

namespace ziz {

/// On an icon or a card. It tells more about what it shows when it is touched, if it is a button of its own; on a larger button, when it
/// is held.
class TellsMore : public Component, public HoverHandler
{
public:
    void OnPointerEnter(PointerEvent&) override;
    void OnPointerExit(PointerEvent&) override { holding = {}; }

    bool tellsMore = true;       ///< off where its button does so in its own way

protected:
    virtual void TellMore() = 0;
    void OnStart() override;

private:
    Subscription holding;        ///< only while a finger is here: held elsewhere, a button still does what it is for
};

}
