#include "scenes/simulation/AutoPlayCover.h"

#include "app/sound/SoundUtility.h"
#include "data/quest/SortieSession.h"
#include "data/runtime/RuntimeData.h"
#include "platform/graphics/Window.h"

namespace ziz {

CONTENT_COMPONENT(AutoPlayCover)

bool AutoPlayCover::IsOn() { return RuntimeData::Instance()->sortieSession.isAutoPlay; }

void AutoPlayCover::OnWake()
{
    Object().Get<Button>()->onClick.Subscribe(*this, [this] {
        Set(false);
        onStopped.Send();
    });
}

void AutoPlayCover::Switch(bool isOn)
{
    RuntimeData::Instance()->sortieSession.isAutoPlay = isOn;
    Window::SetNeverSleep(isOn);
}

void AutoPlayCover::Set(bool isOn)
{
    Switch(isOn);
    SetActive(isOn);
}

}
