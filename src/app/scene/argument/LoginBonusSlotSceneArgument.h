#pragma once

#include "app/scene/argument/LoginBonusSceneArgument.h"
#include "app/sound/Sounds.h"

namespace ziz {

struct LoginBonusSlotSceneArgument : SceneArgumentOf<Scenes::LoginBonus_LoginBonusSlot>
{
    LoginBonusSlotSceneArgument() { bgmMasterId = Sounds::Bgm_SlotLoginBonus; }

    LoginBonusViewMode viewMode = LoginBonusViewMode::History;
    std::function<void()> onLeaveCallback;
};

}
