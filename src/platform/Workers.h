// The threads behind OnWorker.
#pragma once

namespace platform {

/// Waits until they have nothing to do, but at most so long.
void WaitForWorkers(int milliseconds);

}
