#include "framework/assets/AssetBundle.h"

#include "platform/MessagePack.h"

namespace Modules {

Bytes DefaultAssetBundleFileHandler(Bytes content)
{
    for (auto& byte : content)
        byte = uint8_t(~byte);
    return content;
}

Bytes PackBundle(AssetBundle const& files, AssetBundleFileHandler encode)
{
    return encode(CompressMessagePack(ToMessagePack(files)));
}

AssetBundle ReadBundle(Bytes stored, AssetBundleFileHandler decode)
{
    return FromMessagePack<AssetBundle>(DecompressMessagePack(decode(std::move(stored))));
}

}
