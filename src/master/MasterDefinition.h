// Every master table of the game, in the order in which they are registered.
#pragma once

#include "master/MasterManager.h"

namespace ziz::Master {

/// New and without rows.
Tables NewMasters();

namespace MasterDefinition {

/// Makes and registers them if there are none.
Tables const& GetAllMasters();

}

}
