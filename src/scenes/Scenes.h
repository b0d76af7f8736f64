// Every screen that can be opened.
#pragma once

namespace ziz {

void RegisterScenes();

}
