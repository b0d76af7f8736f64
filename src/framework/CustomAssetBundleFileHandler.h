#pragma once

#include "platform/Bytes.h"

namespace Modules::CustomAssetBundleFileHandler {

/// Asset bundles are stored scrambled. Scrambling twice gives the original back.
Bytes Convert(Bytes content);

}
