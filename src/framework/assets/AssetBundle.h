// A few related files in one: compressed together, and scrambled as long as they are stored.
#pragma once

#include "framework/CustomAssetBundleFileHandler.h"

namespace Modules {

/// By their paths.
using AssetBundle = std::map<std::string, Bytes>;

/// Makes stored bytes of readable ones, and readable ones of stored ones.
using AssetBundleFileHandler = Bytes (*)(Bytes);

/// For content that is only to look like none: turns every byte over.
Bytes DefaultAssetBundleFileHandler(Bytes content);

Bytes PackBundle(AssetBundle const& files, AssetBundleFileHandler encode = &CustomAssetBundleFileHandler::Convert);

/// Throws if the content is damaged.
AssetBundle ReadBundle(Bytes stored, AssetBundleFileHandler decode = &CustomAssetBundleFileHandler::Convert);

}
