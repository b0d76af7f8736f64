// Newcomers: one who does as he is told, and one who doesn't.
#pragma once

namespace ziz::devkit {

/// `learn GOAL [PICTURES]` and `stray GOAL [SEED]`: until a step of the tutorial, or a text.
void AddLessonCommands();

}
