#include "framework/CustomAssetBundleFileHandler.h"

namespace Modules::CustomAssetBundleFileHandler {

// Whoever writes bundles needs the same bytes.
constexpr uint8_t Seed[] = {0x3a, 0xc7, 0x51, 0x9e, 0x08, 0xe4, 0x7d, 0x26, 0xb3, 0x6f};

Bytes Convert(Bytes content)
{
    for (size_t i = 0; i < content.size(); ++i)
        content[i] ^= Seed[i % std::size(Seed)];
    return content;
}

}
