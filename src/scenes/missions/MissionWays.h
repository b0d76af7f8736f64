#pragma once

#include "master/text/Mission.h"
#include "Common.h"

namespace ziz {

/// Leads to where the mission is done.
void OpenWay(Master::MissionRecord const& mission);

}
