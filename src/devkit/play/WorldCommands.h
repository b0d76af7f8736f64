// Shows machines, stages and effects in 3D, without a battle around them.
#pragma once

namespace ziz::devkit {

/// `stage`, `battle`, `machine`, `effect`, `effects` and `look`.
void AddWorldCommands();

}
