#include "scenes/simulation/AutoPlayCover.h"

#include "app/sound/SoundUtility.h"
#include "data/quest/SortieSession.h"
#include "data/runtime/RuntimeData.h"

namespace ziz {

CONTENT_COMPONENT(AutoPlayCover)

bool AutoPlayCover::IsOn() { return RuntimeData::Instance()->sortieSession.autoPlay.has_value(); }

void AutoPlayCover::Continue() { SetActive(IsOn()); }

void AutoPlayCover::OnWake()
{
    Object().Get<Button>()->onClick.Subscribe(*this, [this] {
        Set(false);
        onStopped.Send();
    });
}

void AutoPlayCover::Set(bool isOn)
{
    RuntimeData::Instance()->sortieSession.SetAutoPlay(isOn);
    Continue();
}

}
