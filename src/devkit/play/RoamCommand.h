#pragma once

namespace ziz::devkit {

/// `roam seconds [seed]`: touches whatever is seen, with the back key in between.
void AddRoamCommand();

}
