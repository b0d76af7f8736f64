#include "framework/assets/AssetBundle.h"

#include "framework/CustomAssetBundleFileHandler.h"
#include "platform/MessagePack.h"

namespace Modules {

Bytes PackBundle(AssetBundle const& files)
{
    return CustomAssetBundleFileHandler::Convert(CompressMessagePack(ToMessagePack(files)));
}

AssetBundle ReadBundle(Bytes stored)
{
    return FromMessagePack<AssetBundle>(DecompressMessagePack(CustomAssetBundleFileHandler::Convert(std::move(stored))));
}

}
