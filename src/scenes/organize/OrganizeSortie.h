// From the formation into the quest it was opened for.
#pragma once

#include "scenes/organize/OrganizeViewModel.h"

namespace ziz {

/// Ends here, with the reason told, or on the quest's map or in its battle.
Task<> Sortie(OrganizeViewModel& squad);

}
