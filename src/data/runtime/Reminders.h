#pragma once

namespace ziz {

/// Plans to remind the player of what will be over while he is away, as he has chosen in his options.
void PlanReminders();

}
