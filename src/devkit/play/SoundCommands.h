// Play script command that listens.
#pragma once

namespace ziz::devkit {

/// `hears NAME [seconds]` waits until a sound of this name plays, or has begun since the last one that was heard.
void AddSoundCommands();

}
