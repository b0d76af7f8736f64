// Keeps secrets out of the log.
#pragma once

#include "Common.h"

namespace ziz {

/// The JSON text with the values of secret members replaced by "***".
std::string MaskSecrets(std::string json);

}
