#include "battle/hud/HudButtons.h"

#include "platform/ui/Image.h"

namespace ziz::Battle {

CONTENT_COMPONENT(HudButtons)

namespace {

void Light(Button const& button, bool isOn) { button.Object().Find("icon")->Get<Image>()->SetColor(*ParseColor(isOn ? "lamp" : "sand")); }

}

void HudButtons::OnShow()
{
    pause->onClick.Subscribe(*this, [this] {
        isPaused = !isPaused;
        battle->time.SetPause(PauseReason::Menu, isPaused);
        Light(*pause, isPaused);
    });
    quick->onClick.Subscribe(*this, [this] {
        isQuick = !isQuick;
        battle->time.SetQuickPlay(isQuick);
        Light(*quick, isQuick);
    });
    autoMove->onClick.Subscribe(*this, [this] {
        battle->units->IsAutoMove = !battle->units->IsAutoMove;
        Light(*autoMove, battle->units->IsAutoMove);
    });
    Light(*autoMove, battle->units->IsAutoMove);
}

}
