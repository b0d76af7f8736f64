// Where home's buttons and banners lead.
#pragma once

#include "master/text/Banner.h"

namespace ziz::HomeWays {

/// "Event,12,List" opens the list of that event. Nothing happens if a part is missing or not understood.
void FollowBanner(Master::HomeBannerRecord const& banner);

}
