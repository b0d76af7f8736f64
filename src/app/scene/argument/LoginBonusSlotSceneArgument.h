#pragma once

#include "app/scene/argument/LoginBonusSceneArgument.h"
#include "app/sound/Sounds.h"

namespace ziz {

struct LoginBonusSlotSceneArgument : SceneArgumentOf<Scenes::LoginBonus_LoginBonusSlot>
{
    LoginBonusSlotSceneArgument() { bgmMasterId = Sounds::Bgm_SlotLoginBonus; }

    LoginBonusViewMode viewMode = LoginBonusViewMode::History;
    Records<UserLoginBonusReward> received;  ///< by this login: the sheets with these follow
    std::function<void()> onLeaveCallback;
};

}
