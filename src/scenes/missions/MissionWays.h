#pragma once

#include "master/text/Mission.h"
#include "Common.h"

namespace ziz {

/// Leads to where the mission is done. `onReturn` follows when the player comes back from a screen above this one.
void OpenWay(Master::MissionRecord const& mission, std::function<void()> onReturn);

}
