#include "framework/MediaKey.h"

namespace Modules::MediaKey {

static std::optional<AesCryptoKey> current;

void Set(std::string_view key)
{
    constexpr size_t longest = 16;  // that the decoder of movies takes
    current.reset();
    if (!key.empty())
        current.emplace(ByteView(AesCryptoKey(key).Key()).first(longest), AesCryptoKey(key).Iv());
}

std::optional<AesCryptoKey> const& Get() { return current; }

}
