// The squad that the game puts together for who doesn't want to choose.
#pragma once

#include "data/runtime/Unit.h"

namespace data::rt {

using Squad = std::array<Unit, Group::Size>;

/// The best two ZURs for close combat and the best two that shoot, as far as there are such, each with the pilot who suits it
/// best. Pilots of the preferred attribute come first. Who is in `former` keeps his support pilot, unless that one is needed
/// himself. What serves in `otherSquad` stays there, and who is on an expedition, too: he could not go.
Squad BestSquad(Squad const& former, AttributeType preferred = AttributeType::ALL, int otherSquad = 0);

}
