// Play script commands that begin quests and decide battles. docs/play-scripts.md tells them.
#pragma once

namespace ziz::devkit {

void AddQuestCommands();

}
