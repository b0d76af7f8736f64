// "Mission …" slides in over the screen once for each mission that the player has achieved.
#pragma once

#include "data/runtime/PlayerChanges.h"
#include "platform/Task.h"

namespace ziz {

class MissionBanners : public Extensions::Singleton<MissionBanners>
{
private:
    void OnCreate() override;
    Task<> Watch();
    /// Announces what was achieved meanwhile, and tells the server that it is told.
    void FindAchieved();

    bool isChanged = false;
};

}
