// How hard the stages are, beside how strong players are when they get there.
#pragma once

namespace ziz {

/// Prints for each stage the level at which a plain squad wins all its battles, and that at which a player arrives who has played
/// every stage before it once.
void PrintLevelTable();

}
