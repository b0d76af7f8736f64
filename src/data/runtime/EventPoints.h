// Points of an event as goods: rewards name them as their item, battles as the second parameter.
#pragma once

#include "data/runtime/ItemContainer.h"
#include "master/event/Event.h"

namespace data::rt {

inline int EventPointId(ItemContainer const& points) { return points.param2 > 0 ? points.param2 : points.itemId; }

/// Whose points they are; null for everything else.
Master::EventRecord const* EventOf(ItemContainer const& points);

}
