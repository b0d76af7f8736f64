// The pictures that come and go, one after the other, before the title.
#pragma once

#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"

namespace ziz {

class BootView : public Component
{
public:
    /// Ends when all have been seen, or with a touch.
    Task<> SplashProcess();

private:
    static Task<> Show(CanvasGroup& logo);
    Task<> ShowAll();

    Ref<Button> screenButton;
    std::vector<Ref<CanvasGroup>> logoImages;
    bool isTouched = false;

    FIELDS(BootView, screenButton, logoImages)
};

}
