#include "framework/application/EngineConsole.h"

namespace Modules::EngineConsole {

std::set<std::string, std::less<>> disableEventNames;

}
