// "Mission …" slides in over the screen once for each mission that the player has achieved.
#pragma once

#include "data/runtime/PlayerChanges.h"
#include "platform/SceneObject.h"

#include <deque>

namespace ziz {

class MissionBanners : public Extensions::Singleton<MissionBanners>
{
private:
    void OnCreate() override;
    Task<> Watch();
    /// Puts what was achieved meanwhile into the row, and tells the server that it is told.
    void FindAchieved();
    Task<> Show(std::string text);

    Ref<SceneObject> canvas;
    std::deque<std::string> waiting;
    bool isChanged = false;
};

}
