// A few related files in one: compressed together, and scrambled as long as they are stored.
#pragma once

#include "platform/Bytes.h"

namespace Modules {

/// By their paths.
using AssetBundle = std::map<std::string, Bytes>;

Bytes PackBundle(AssetBundle const& files);

/// Throws if the content is damaged.
AssetBundle ReadBundle(Bytes stored);

}
