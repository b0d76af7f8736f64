// Where things are to be had, as all other tables say.
#pragma once

#include "master/item/Item.h"

namespace ziz::Master {

/// The rows of ObtainMaster: one for each thing that can be had anywhere.
std::vector<ObtainRecord> FindWays();

}
