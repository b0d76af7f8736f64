// Takes the player away from wherever he is, when an error or the server says so.
#pragma once

namespace ziz {

void ListenForForcedTransitions();

}
