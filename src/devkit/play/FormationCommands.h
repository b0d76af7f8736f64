#pragma once

namespace ziz::devkit {

/// The squads as no screen opens them by itself: for a stage, with a friend's unit, or those of a record.
void AddFormationCommands();

}
