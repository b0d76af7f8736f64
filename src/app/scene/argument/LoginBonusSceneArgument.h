#pragma once

#include "app/scene/SceneArgument.h"
#include "app/sound/Sounds.h"
#include "data/user/Record.h"
#include "data/user/RewardRecords.h"

namespace ziz {

ENUM(LoginBonusViewMode, RewardReceive, History, EventTop)

struct LoginBonusSceneArgument : SceneArgumentOf<Scenes::LoginBonus_LoginBonus>
{
    LoginBonusSceneArgument() { bgmMasterId = Sounds::Bgm_Home; }

    LoginBonusViewMode viewMode = LoginBonusViewMode::History;
    Records<UserLoginBonusReward> received;  ///< by this login: these are handed over
    int targetId = 0;  ///< shown first
    int eventId = 0;
    std::function<void()> onLeaveCallback;
};

}
