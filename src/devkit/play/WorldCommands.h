// Shows machines, stages and effects in 3D, without a screen around them.
#pragma once

namespace ziz::devkit {

/// `stage`, `battle`, `fight`, `machine`, `effect`, `effects` and `look`.
void AddWorldCommands();

}
