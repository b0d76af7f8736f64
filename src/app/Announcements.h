// Lines that slide in over the header of the shown screen, one after the other, when the player can spare a look.
#pragma once

#include "platform/SceneObject.h"
#include "utility/Singleton.h"

#include <deque>

namespace ziz {

class Announcements : public Extensions::Singleton<Announcements>
{
public:
    /// What waits already is not said twice.
    void Say(std::string text);

    /// Whether something may pop up by itself now: no window, battle, story, change of screens or other program has the player's attention.
    static bool MayInterrupt();

private:
    void OnCreate() override;
    Task<> SayAll();
    Task<> Show(std::string text);

    Ref<SceneObject> canvas;
    std::deque<std::string> waiting;
};

}
